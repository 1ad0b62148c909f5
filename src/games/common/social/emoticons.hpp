#pragma once
#include "chat/chat_balloon.hpp"
#include "games/common/frame/game_main.hpp"

// What players say and show at their seats, and what they throw at each other. It lies above the round and outlasts it.
class SeatEmoticons final : public Component {
  public:
    static constexpr int things = 12; // that can be thrown, numbered from 1

    void ChatBallon(const Player &, const std::string &Msg);
    void EmoticonOn(const Player &, int emoIdx, Reaction faded);
    void EffEmoticonOn(Vec2 from, const Player &to, int emoIdx); // from a place on the canvas
    void EffEmoAllDelete();
    void stay_behind(bool);  // balloons and faces lie among the round's things, at depths up to 2
    void throw_behind(bool); // things fly between the seats and the round

    void started() override;
    void update() override;

  private:
    struct Voice { // of a place
        Weak<ItemGameChatBalloon> balloon;
        std::string speaker;
    };
    std::vector<Voice> voices;
    bool sat = false;

    Widget said{this, "said"}, thrown{this, "thrown"};
    Template above_right{this, "above-right"}, above_left{this, "above-left"};
    Template below_right{this, "below-right"}, below_left{this, "below-left"};
    Template objEffEmoticon{this, "thing"};

    ItemGameChatBalloon &voice_of(const Player &);
    Routine Throw(Weak<Object> thing, Vec2 to, int emoIdx, bool at_me);
    void _rec_SendEmoticon(const Any<R_EMO_TOSEND> &);
};

std::string thrown_sprite(int emoIdx); // "" for a number that stands for nothing
