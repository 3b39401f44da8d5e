// What half an hour a day brings besides the campaign, played by the server's own actions.
#pragma once

void measureIncome();  // Writes content/world/rules/income.json.
