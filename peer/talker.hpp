#pragma once
#include "net/frame.hpp"
#include "net/wire.hpp"
#include "peer/line.hpp"
#include <fmt/format.h>

namespace peer {

// What clients have done that no real server would accept.
class Complaints {
  public:
    void add(const std::string &text) {
        if (all.size() < 100 && !excused)
            all.push_back(text);
    }
    std::vector<std::string> all;
    bool excused = false; // the client has been lied to
};

// A connection that speaks in messages.
class Talker : public Talk {
  public:
    Talker(Line &l, Complaints &c) : line(l), complaints(c) {}

    template <class M> void send(const M &message) { send(M::ID, bytes_of(message)); }
    void send(int id, const std::string &body) { line.send(frame(aes, id, body)); }

    // A request as it has come; complains if its number or its size is wrong.
    template <class M> M request(std::string_view body) {
        M r = read<M>(body);
        if constexpr (Numbered<M>)
            count(M::ID, r.nIDX);
        if (bytes_of(r).size() != body.size())
            complaints.add(fmt::format("request {} has {} bytes", M::ID, body.size()));
        return r;
    }

    size_t take(std::string_view arrived) final;
    Line &line;

  protected:
    virtual void handle(int id, std::string_view body) = 0;
    void count(int id, int number); // of a request: complains unless it is the next one
    Complaints &complaints;

  private:
    CryptAES aes = cipher_of_settings();
    FrameReader reader{aes};
    int32_t next_number = 154321;
};

} // namespace peer
