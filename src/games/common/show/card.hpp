#pragma once
#include "engine/motion/tween.hpp"
#include "engine/widgets/widgets.hpp"
#include "games/common/cards.hpp"

// A playing card of 142 x 196; its object is scaled, moved and turned as a whole.
//
//   <template name="card" class="Card" faces="tight" size="142 196" touch="1"><include file="card" name="body"/></template>
//
// faces="tight" is for close rows and fans, faces="bold" for cards that are less than 60 wide.
class Card : public Component {
  public:
    static constexpr int back = hidden_card;
    static constexpr Color plain{}, earlier{.7f, .7f, .72f}, folded{.46f, .46f, .54f}, penalty{.98f, .47f, .47f},
        lifted{.84f, .93f, 1};

    int value() const { return nCardValue; }                          // 1 to 52, or `back` if I don't know it
    bool face_up() const { return up; }                               // or on its way there
    void show(int value, bool face_up = true);                        // at once; what is no card is a back
    void CardOpen(int value, double seconds = .24, double delay = 0); // turns it over
    void CardClose(double seconds = .24, double delay = 0);

    // Keeps alpha. Only white paper takes a hue: a court figure and a golden ace just get darker, and the ace a rim of it.
    void SetTintColor(Color, double seconds = 0, double delay = 0);
    void set_lit(bool, std::string_view look = "lit-gold"); // or "lit-jade"
    void set_faces(std::string_view faces);                 // "", "tight" or "bold"

    // So many aces are dressed up for the jackpot: spade, club, diamond, heart. All cards of the scene follow.
    static void set_golden_aces(int count);
    static int golden_ace_count() { return golden_aces; }

  protected:
    Widget body{this, "body"};
    Sprite sprMySpr{this, "body/face"}, sprShadow{this, "body/shadow"};

  private:
    static inline int golden_aces = 0;
    int nCardValue = back;
    bool up = false;
    int shown = back;
    Tween turning, tinting;
    Setting<std::string> faces{this, "faces"};
    Color tint;
    Sprite figure{this, "body/figure"}, rim{this, "body/rim"}, lit{this, "body/lit"};

    void take(int value, bool face_up);
    void start_turn(double seconds, double delay);
    void turn(float share);
    bool golden() const;
    void draw_face(int value);
    void paint(Color);
};
