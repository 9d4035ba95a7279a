#pragma once

#include <string>

namespace standin {

class Player;

/// Writes him the letter with these texts, MAIL_T4 and MAIL_C4, which names that instead of him.
void SendLetter(Player& player, int text, const std::string& about);

}  // namespace standin
