// The version server and the statistics server: plain questions, answered from the settings.
#pragma once

#include "server/Listener.h"
#include "server/ServerSettings.h"

Listener::Answer answerService(const ServerSettings&, const std::string& service, const Listener::Request&);

// The update's file, as long as one is offered.
Listener::Answer answerDownload(const ServerSettings&, const Listener::Request&);
