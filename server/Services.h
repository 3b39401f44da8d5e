// The version server and the statistics server: plain questions, answered from the settings.
#pragma once

#include "server/Listener.h"
#include "server/Settings.h"

Listener::Answer answerService(const Settings&, const std::string& service, const Listener::Request&);

// The update's file, as long as one is offered.
Listener::Answer answerDownload(const Settings&, const Listener::Request&);
