#pragma once
#include "account/row_list.hpp"
#include "lobbyproto/records.hpp"
#include "lobbyproto/socket_process.hpp"
#include "web/avt_downloader.hpp"

// How other players stand in lists.

constexpr int system_sex = 9; // of what the portal itself sends

const char *sex_mark(int nSEX);                         // its sprite
const char *game_emblem(const std::string &szGAMECODE); // "" for an unknown game
cPhotoReq portal_photo();                               // of a sender who has none

// A row for a record with szNICK, nSEX and stPHOTO; its layout has "photo", "name" and "sex".
template <class Record> struct PlayerRow : Row<Record> {
    Picture m_texPhoto{this, "photo/picture"};
    Label m_lbNickname{this, "name"};
    Sprite m_sprSex{this, "sex"};

    void ShowPlayer() { Show({this->_info.stPHOTO.szPHOTO, this->_info.nSEX != 0}); }
    void ShowSender(bool always_fetched = false) { // of a mail or a gift, who may be the portal
        const std::string &photo = this->_info.stPHOTO.szPHOTO;
        Show(photo.empty() ? portal_photo() : cPhotoReq{photo, this->_info.nSEX != 0, always_fetched});
    }
    void OnProfile() { cSocketProcess::req_UserInfo(this->_info.szNICK); }

  private:
    void Show(const cPhotoReq &photo) {
        cAvtDownloader::reqTexture(m_texPhoto, photo);
        m_lbNickname.set_text(this->_info.szNICK);
        m_sprSex.set_sprite(this->_info.nSEX == system_sex ? "" : sex_mark(this->_info.nSEX));
    }
};
