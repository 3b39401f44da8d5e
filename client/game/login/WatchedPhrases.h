// Phrases that the chat watches for. The statistics server sends what is new; all of them are kept in
// chatPingbi.json.
#pragma once

void fetchWatchedPhrases();
