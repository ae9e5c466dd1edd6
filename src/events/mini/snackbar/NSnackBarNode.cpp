#include "events/mini/snackbar/NSnackBarNode.h"
