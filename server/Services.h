// The version server and the statistics server: plain questions, answered from the settings.
#pragma once

#include "server/Http.h"
#include "server/Settings.h"

HttpAnswer answerService(const Settings&, const std::string& service, const HttpRequest&);

// The update's file, as long as one is offered.
HttpAnswer answerDownload(const Settings&, const HttpRequest&);
