/*
 * Turns two macros, which the build must define as strings, into constants.
 */
#include "tools/player/Built.h"

const char* const Built::Server = SERVER_PROGRAM;
const char* const Built::Content = CONTENT_FOLDER;
