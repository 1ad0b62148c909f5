/*
 * Turns touches on the mascot into animation and speech: a tap plays idle2, then idle, and may ask
 * the server for a line, which comes back through SetMessage. A press hides the balloon.
 */
#include "hub/girl.hpp"
#include "lobbyproto/socket_process.hpp"

COMPONENT(Girl);

static constexpr float MaxCount = 3;

void Girl::created() {
    budget.emplace(MaxCount, true);
    react(*m_spineGirl.object(), TouchEvent::over, {this, &Girl::OnOver});
}

void Girl::update() {
    if (pointer().pressed)
        m_sprBalloon->Gone();
}

void Girl::OnOver() {
    // A glance would cut idle2 short, so hovering is ignored while that clip plays.
    if (!clip_playing(*m_spineGirl.object(), "idle2"))
        m_spineGirl.play("glance");
}

void Girl::OnClick() {
    m_spineGirl.play("idle2");
    m_spineGirl.queue("idle", true);
    if (budget->take())
        cSocketProcess::req_NPCMsg();
}

void Girl::SetMessage(const std::string &msg) { m_sprBalloon->Say(msg); }
