// Prints every error that nobody handled, with the calls that led to it. The client runs on.
#pragma once

void installErrorHook();
