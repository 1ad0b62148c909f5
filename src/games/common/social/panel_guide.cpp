/*
 * Fetches the guide's picture and shows it in a frame fitted to its size. The address comes from
 * the server's button message or from the settings, and both OnButton and OnGuide pass it to
 * SetGuide. That fetches when the address differs from shown_url, which OnPicture sets once a
 * picture has been decoded, so reopening a loaded guide needs no request.
 */
#include "games/common/social/panel_guide.hpp"
#include "core/config.hpp"
#include "core/keyed_texts.hpp"
#include "web/picture_manager.hpp"

COMPONENT(Panel_Guide);

namespace {

constexpr Vec2 around_picture{80, 190}, no_picture{768, 393};
constexpr Vec2 largest{1130, 490}, smallest{480, 240}; // room for the picture
constexpr int longest_side = 2048;                     // pixels

bool opens_by_itself() { return Config::getInt(CONFIGIDX::GUIDE_CHECK) == 1; }

} // namespace

void Panel_Guide::started() {
    UIManager &ui = table()->ui();
    ui.open_guide = {this, &Panel_Guide::OnGuide};
    ui.hear_buttons(this, &Panel_Guide::OnButton);
    ui.add_side_popup({this, &Panel_Guide::OnClose});
    if (table()->kind.social.tick_means_by_itself)
        m_lbCheckBox.set_text(text_for("GUIDE_OPENS_BY_ITSELF"));
    PopupPanel::started();
}

void Panel_Guide::OnGuide() {
    const bool stored = table()->kind.social.guide_from_setting;
    SetGuide(true, stored ? Config::getString(CONFIGIDX::GUIDE_URL) : table()->ui().helpUrl);
}

void Panel_Guide::OnButton(const st_BUTTONSET &entry) {
    if (entry.nINDEX != table()->kind.buttons.guide || entry.szMSG.empty())
        return;
    const bool stores = opens_by_itself() || table()->kind.social.guide_from_setting;
    if (stores && entry.szMSG != Config::getString(CONFIGIDX::GUIDE_URL))
        Config::setString(CONFIGIDX::GUIDE_URL, entry.szMSG);
    // An empty address has returned above and does not count as an offer; after the first real
    // one, further messages no longer open the panel.
    if (!offered && opens_by_itself())
        SetGuide(true, entry.szMSG);
    offered = true;
}

void Panel_Guide::SetGuide(bool bEnable, const std::string &strUrl) {
    if (!bEnable || strUrl.empty())
        return OnClose();
    // With tick_means_by_itself false, a guide that opens by itself gives true == false, so the
    // tick is off. OnToggle uses the same comparison to get back from tick to setting.
    m_toggle.set_value(opens_by_itself() == table()->kind.social.tick_means_by_itself, false);
    circle.set_active(strUrl != shown_url);
    if (strUrl != shown_url) {
        // Cleared before the request, so that a failed or cancelled one is not taken for a picture
        // that is there.
        shown_url.clear();
        m_texGuide.set_texture(nullptr);
        Fit(no_picture);
        // A late reply for the former address could otherwise replace the new picture.
        http().cancel(request);
        request = get(this, {strUrl}, &Panel_Guide::OnPicture, strUrl);
    }
    table()->ui().SidePopupOff(this);
    Show(true);
}

// If it fails the frame stays empty, and the next opening tries again.
void Panel_Guide::OnPicture(HttpReply reply, std::string url) {
    circle.set_active(false);
    const TextureP picture = reply.good ? read_picture(reply.text, longest_side) : nullptr;
    if (!picture)
        return;
    shown_url = std::move(url);
    m_texGuide.set_texture(picture);
    Fit({float(picture->w), float(picture->h)});
}

void Panel_Guide::Fit(Vec2 picture) {
    // The 1 keeps small pictures from being enlarged. One of 2260 x 490 is halved to 1130 x 245,
    // and the frame becomes 1210 x 435 with the border added.
    m_texGuide->size = picture * std::min({1.f, largest.x / picture.x, largest.y / picture.y});
    m_sprBg->size =
        Vec2{std::max(m_texGuide->size.x, smallest.x), std::max(m_texGuide->size.y, smallest.y)} + around_picture;
    m_sprBg->update_anchors();
    SetTitle("");
}

void Panel_Guide::OnToggle() {
    const SocialRule &rule = table()->kind.social;
    Config::setInt(CONFIGIDX::GUIDE_CHECK, m_toggle.value() == rule.tick_means_by_itself);
    if (m_toggle.value() || rule.clearing_tick_closes)
        OnClose();
}

void Panel_Guide::OnClose() {
    // A picture still on its way is given up, and shown_url stays empty, so the next opening asks
    // again.
    http().cancel(request);
    PopupPanel::OnClose();
}
