#pragma once
#include "lobbyproto/messages_session.hpp"
#include "net/frame.hpp"
#include "peer/lobby.hpp"
#include "tests/peer/visitor.hpp"
#include <optional>

// A client without a screen: signs in over the web and speaks to the lobby server.
class Guest {
  public:
    Guest(peer::Servers &, const std::string &account, int scene = 0, bool forced = false);
    Guest(peer::Servers &, int port); // of a table

    template <class M> void send(M request) {
        if constexpr (Numbered<M>)
            request.nIDX.number = next_number++;
        visitor.send(frame(aes, M::ID, bytes_of(request)));
        read();
    }
    void send_raw(int id, const std::string &body) { visitor.send(frame(aes, id, body)); }
    void read(); // takes in what has come

    // The newest message of its kind since the last forget().
    template <class M> std::optional<M> got() const {
        for (auto m = messages.rbegin(); m != messages.rend(); ++m)
            if (m->first == M::ID)
                return ::read<M>(m->second);
        return {};
    }
    template <class Answer, class M> Answer ask(const M &request) { // throws if there is no such answer
        forget();
        send(request);
        return got<Answer>().value();
    }
    void forget() { messages.clear(); }
    bool ended() const { return visitor.ended(); }

    std::vector<std::pair<int, std::string>> messages;
    std::string id, session;

  private:
    CryptAES aes = cipher_of_settings();
    FrameReader reader{aes};
    int32_t next_number = 154321;
    Visitor visitor;
};

void pass(peer::Servers &, double seconds); // time, in steps of a frame
