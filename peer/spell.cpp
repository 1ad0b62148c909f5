#include "peer/spell.hpp"
#include "lobbyproto/all_messages.hpp"
#include <nlohmann/json.hpp>

namespace peer {
namespace {

using Json = nlohmann::json;

struct Fill {
    template <int Width> void operator()(WireInt<Width> &x, const Json &j) const { x = j.get<int32_t>(); }
    void operator()(String &x, const Json &j) const { x = j.get<std::string>(); }
    void operator()(Int64 &x, const Json &j) const { x = j.get<int64_t>(); }
    template <class List>
        requires requires(List list) { list.emplace_back(); }
    void operator()(List &list, const Json &j) const {
        for (auto &element : j)
            (*this)(list.emplace_back(), element);
    }
    template <class Record> void operator()(Record &record, const Json &j) const {
        boost::pfr::for_each_field(record, [&](auto &field, size_t i) {
            if (i < j.size())
                (*this)(field, j.at(i));
        });
    }
};

// The body of the message with this number, if it is one of these.
template <class... M> bool spell(int id, const Json &fields, std::string &body, Messages<M...>) {
    auto spell_one = [&]<class Message>(Message message) {
        if constexpr (requires { Message::ID; } && !requires { message.nIDX; })
            if (Message::ID == id) {
                Fill()(message, fields);
                body = bytes_of(message);
                return true;
            }
        return false;
    };
    return (spell_one(M{}) || ...);
}

} // namespace

std::string spelled(int id, const std::string &text) {
    std::string body;
    try {
        const Json fields = text.empty() ? Json::array() : Json::parse(text);
        if (std::apply([&](auto... list) { return (spell(id, fields, body, list) || ...); }, AllLobbyMessages()))
            return body;
    } catch (const Json::exception &e) {
        throw std::invalid_argument(e.what());
    }
    throw std::invalid_argument("there is no message " + std::to_string(id) + " to a client");
}

} // namespace peer
