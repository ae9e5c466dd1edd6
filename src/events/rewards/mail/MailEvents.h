#pragma once

#include "core/bus/NGameEvent.h"

struct MailShowDialog : NGameEventBase<MailShowDialog> {};  // opens the inbox
