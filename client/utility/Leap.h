// The server's time has run ahead of this device's, and so do all countdowns (utility/Func.h).
#pragma once

void leapAhead(double seconds);
