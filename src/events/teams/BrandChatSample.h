#pragma once

#include "events/teams/BrandRecords.h"

// A neighbourhood for the samples of dialogs.
namespace BrandChatSample {

std::vector<NBrandInfoSimple> Teams();
void Join();            // the player leads a team of thirty, whose chat has a bit of everything
void Write(int count);  // so many more messages

}  // namespace BrandChatSample
