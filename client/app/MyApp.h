// The client as a whole: what the start fixes for the run, the first scene, and what happens while the player
// is away.
#pragma once

#include "utility/KitVoice.h"

class MyApp {
public:
    MyApp();
    void run();  // Needs the stage.

    void onGameEnterBackground();
    void onGameEnterForeground();
    void RestNotification();  // Today's and tomorrow's reminders anew.

private:
    KitVoice m_voice;
};
