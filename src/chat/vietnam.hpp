#pragma once
#include <string>
#include <string_view>

// Vietnamese typing on an ordinary keyboard, the Telex way: a second a, e, o or d and a w put their mark on a letter,
// s, f, r, x and j set the word's tone, and the same key once more takes it back.
class cVietnam {
  public:
    // What stands before the caret once these keys are typed behind it: ("tieen", "gs") gives "tiếng".
    std::string type(std::string_view before, std::string_view keys);
    void ChatClear(); // forgets what has been typed

    static cVietnam Instance; // behind the text inputs
    static void Install();    // once, at the start

  private:
    struct Letter {
        char16_t base = 0;           // a small letter, or any other character
        char16_t mark = 0, tone = 0; // the keys that gave them
        bool capital = false;
    };
    Letter at(int) const; // nothing at -1
    void write(int, const Letter &);
    int last() const { return int(text.size()) - 1; }

    void _onChar_TELEX(char16_t key);
    void double_key(char16_t key);
    void w_key(char16_t key);
    void tone_key(char16_t key);
    bool horn_on_pair(char16_t key); // "ua" and "uo" with a w; false: the word has no such pair
    void spell_syllable();           // what its last letters mean for the vowels before them
    int last_vowel() const;          // before the consonants that can end a syllable
    int _find_MixWord() const;       // the letter that takes the word's tone; -1: none

    std::u16string text; // as given back last
    int pending = -1;    // the letter that marks and tones go to, though others may follow it; -1: none
};
