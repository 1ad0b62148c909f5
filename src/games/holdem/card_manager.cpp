#include "games/holdem/card_manager.hpp"
#include "engine/motion/clip.hpp"
#include "engine/motion/still.hpp"
#include "engine/scene/stage.hpp"
#include "games/holdem/game_main.hpp"
#include "games/holdem/positions.hpp"
#include "games/holdem/sound.hpp"
#include "games/pokercommon/dealing.hpp"

COMPONENT(CardManager_03);

static constexpr float board_scale = .8f;
static constexpr double collect_seconds = .3;

void CardManager_03::settle() {
    still(*object());
    show_banner();
}

void CardManager_03::lay_board() {
    corouCenter.stop();
    const std::vector<int> &board = game_03().round.board;
    for (size_t i = 0; i < Round_03::board_cards; i++) {
        if (i >= board.size()) {
            put_card_away(center(i));
            continue;
        }
        lay_card(center(i), {PositionManager_03::GetCenterCard(i, board.size()), 0, board_scale});
        center(i).show(board[i]);
    }
    shade_board(0, 0);
}

void CardManager_03::lay_hands() {
    for (Player_03 *place : game_03().places)
        place->lay_cards();
}

void CardManager_03::shade_board(double seconds, double delay) {
    const Round_03 &round = game_03().round;
    for (size_t i = 0; i < round.board.size(); i++) {
        const Shade shade = round.shade(round.board[i], -1);
        shade_card(center(i), shade, seconds, delay);
        center(i).object()->depth = shade == Shade::lit; // its glow lies over its neighbours
    }
}

void CardManager_03::shade_all(double seconds, double delay) {
    shade_board(seconds, delay);
    for (Player_03 *place : game_03().places)
        place->shade_cards(seconds, delay);
}

void CardManager_03::CardShareStart(double sTime, double DelayTime) {
    corCardShare.stop();
    corCardShare = start(CardShare(sTime, DelayTime));
}

Routine CardManager_03::CardShare(double shareTime, double DelayTime) {
    GameMain_03 &game = game_03();
    if (collected_at > stage().now)
        co_await seconds(collected_at - stage().now);
    for (Player_03 *place : game.places) {
        place->lay_cards();
        hold_back(place->card(0));
        hold_back(place->card(1));
    }
    for (size_t order = 0; order < Round_03::hole_cards; order++)
        for (int serial : dealing_walk(game.seating, game.round.nSunPlayer)) {
            Player_03 *seat = game.player(serial);
            if (!seat || game.round.hands[serial].cards.size() <= order)
                continue;
            sound_03().play("GS_CARDMOVE");
            throw_card(seat->card(order), game.dealer->canvas_position(), shareTime);
            if (order == 1 && game.seating.IsMySerial(serial))
                game.squeeze().open_soon();
            if (DelayTime > 0)
                co_await seconds(DelayTime / 2);
        }
    co_await seconds(shareTime);
    lay_hands(); // the server may have named further cards meanwhile
}

void CardManager_03::end_deal() {
    if (!dealing())
        return;
    corCardShare.stop();
    lay_hands();
}

void CardManager_03::CenterCardStart(size_t known, double shareTime) {
    lay_board();
    const size_t count = game_03().round.board.size();
    for (size_t i = 0; i < known; i++) {
        center(i).object()->position = PositionManager_03::GetCenterCard(i, known);
        move_to(*center(i).object(), PositionManager_03::GetCenterCard(i, count),
                {.seconds = shareTime, .delay = .1 + .05 * double(i)});
    }
    for (size_t i = known; i < count; i++) {
        center(i).show(Card::back, false);
        hold_back(center(i));
    }
    corouCenter = start(ThirdCardShare(known, count, shareTime));
}

Routine CardManager_03::ThirdCardShare(size_t known, size_t endidx, double shareTime) {
    co_await seconds(.1);
    for (size_t i = known; i < endidx && i < game_03().round.board.size(); i++) {
        sound_03().play("GS_CARDMOVE");
        throw_card(center(i), game_03().dealer->canvas_position(), shareTime);
        center(i).CardOpen(game_03().round.board[i], .24, shareTime + .1);
        co_await seconds(shareTime / 2);
    }
}

void CardManager_03::show_banner() {
    constexpr float ends = 250, word_scale = .9f; // what the silk needs beside the word
    const Showdown_03 &showdown = game_03().round.showdown;
    banner.set_active(!showdown.winners.empty());
    sprWinJokboLabel.set_sprite(WinJokboLabelName(showdown.nJOKBO));
    sprWinJokboLabel.set_native_size();
    sprWinJokboLabel->size = sprWinJokboLabel->size * word_scale;
    sprWinJokboLabelBack->size.x = std::min(sprWinJokboLabel->size.x + ends, 520.f);
    c_WinParticle->SetPos(sprWinJokboLabel->size.x);
}

void CardManager_03::WinJokboEff() {
    show_banner();
    if (!banner->active())
        return shade_all(shading_seconds);
    play_clip(*banner.object(), "unroll", {.done = {this, &CardManager_03::WinLabelEffShow}});
}

void CardManager_03::WinLabelEffShow() {
    const Showdown_03 &showdown = game_03().round.showdown;
    shade_all(shading_seconds);
    if (showdown.winners.empty())
        return;
    const Player *winner = game_03().player(showdown.winners.back());
    sound_03().name_hand(showdown.nJOKBO, winner ? winner->sex() : 0);
    sound_03().celebrate(showdown.nJOKBO, false);
    c_WinParticle->play(showdown.nJOKBO, showdown.made);
}

void CardManager_03::CardCollectStart() {
    collected_at = stage().now + collect_seconds;
    sound_03().play("GS_CARDMOVE");
    for (const Ref<Card> &card : CenterCardInfo)
        sweep_card(*card.get(), collect_seconds);
    for (Player_03 *place : game_03().places)
        place->sweep_cards(collect_seconds);
}
