#pragma once
#include "engine/widgets/input.hpp"

// What the chats of lobby, tables and mini-games have in common: the line that is typed, and the line that is shown.

enum class Speaker { other, me, system };

// The name in the speaker's colour, then the words. Neither can bring inline codes of its own.
std::string chat_line(Speaker, std::string_view nick, std::string_view words, std::string_view between = "  ");

bool isThereMsg(std::string_view text);       // more than blanks
std::string with_round_brackets(std::string); // in the place of square ones
std::string on_one_line(std::string);         // blanks in the place of line breaks and other control characters

// Where a player writes. Vietnamese is composed only in inputs that take more than 100 letters:
//   <input name="input" class="ChatInput" limit="120" .../>
class ChatInput final : public Component {
  public:
    std::string Take(); // empties it; "" where there were only blanks
    void Open(bool);    // its window opens or closes; on a desktop the caret comes and goes with it
    void created() override;

  private:
    Input input{this, ""};
};
