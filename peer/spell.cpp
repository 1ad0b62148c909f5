/*
 * Turns a message number and a JSON array into the bytes of a message body, with no code written
 * per message. The shape of a message is derived from its struct's members at compile time, and a
 * catalogue maps each number to the function that yields that shape. spelled() looks the number
 * up, then walks shape and JSON side by side into a BodyWriter. The catalogue and the shapes are
 * built on first use and kept from then on.
 */
#include "peer/spell.hpp"
#include "games/domino/messages.hpp"
#include "games/holdem/messages.hpp"
#include "games/maubinh/messages.hpp"
#include "games/phom/messages.hpp"
#include "games/tienlen/messages.hpp"
#include "games/xito/messages.hpp"
#include "lobbyproto/all_messages.hpp"
#include "lobbyproto/messages_channel_server.hpp"
#include "peer/shape.hpp"
#include <nlohmann/json.hpp>

namespace peer {
namespace {

using Json = nlohmann::json;

// Declared ahead because describe() for lists and records names it, while its own body calls
// describe().
template <class T> const Shape &shape_of();

// The pointer only selects the overload by type; it is null and must not be read.
Shape describe(Byte *) { return {Shape::byte}; }
Shape describe(Long *) { return {Shape::long_number}; }
Shape describe(String *) { return {Shape::text}; }
Shape describe(Money *) { return {Shape::money}; }
template <class T> Shape describe(List<T> *) { return {.kind = Shape::list, .parts = {shape_of<T>}}; }
template <class T> Shape describe(ShortList<T> *) { return {.kind = Shape::short_list, .parts = {shape_of<T>}}; }

template <class Record, size_t... I> std::vector<Shape::Of> members(std::index_sequence<I...>) {
    return {shape_of<boost::pfr::tuple_element_t<I, Record>>...};
}
template <class Record> Shape describe(Record *) {
    constexpr bool user = std::same_as<Record, st_USER_BASE>;
    constexpr bool card = std::same_as<Record, st_CARD> || std::same_as<Record, st04_CARD>;
    return {Shape::record, user ? Shape::user : (card ? Shape::card : Shape::plain),
            members<Record>(std::make_index_sequence<boost::pfr::tuple_size_v<Record>>())};
}

// Parts are stored as functions and not called here. So a record that holds a list of its own kind
// does not start its own initialisation again.
template <class T> const Shape &shape_of() {
    static const Shape shape = describe(static_cast<T *>(nullptr));
    return shape;
}

using Catalogue = std::map<int, Shape::Of>;

// A message without a fixed ID has no number to be found by and is left out. Should two share a
// number, the later one replaces the earlier.
template <class M> void add_one(Catalogue &all) {
    if constexpr (requires { M::ID; } && !Numbered<M>)
        all[M::ID] = shape_of<M>;
}
template <class... M> void add(Catalogue &all, Messages<M...>) { (add_one<M>(all), ...); }
template <class... Lists> void add(Catalogue &all, std::tuple<Lists...>) { (add(all, Lists{}), ...); }

using AllTableMessages =
    std::tuple<TableMessages<1>, TableMessages<2>, TableMessages<3>, TableMessages<4>, TableMessages<5>,
               TableMessages<6>, TableMessages<7>, TienLenMessages<1>, TienLenMessages<2>, HoldemMessages, XitoMessages,
               MauBinhMessages, PhomMessages, DominoMessages, Messages<R_99_CR_EXE_SENDMESSAGE_TEXT01>>;

// Null gives the default; a value of the wrong type throws a Json exception, which spelled() turns
// into std::invalid_argument.
template <class T> T value_or(const Json &given, T otherwise) { return given.is_null() ? otherwise : given.get<T>(); }

void write(BodyWriter &out, const Shape &shape, const Json &given) {
    switch (shape.kind) {
    case Shape::byte: return out.put(Byte{value_or(given, 0)});
    case Shape::long_number: return out.put(Long{value_or(given, 0)});
    case Shape::text: return out.put(value_or(given, String()));
    case Shape::money: return out.put(Money::of(value_or(given, int64_t(0))));
    case Shape::list: out.put(Long{int32_t(given.size())}); break;
    case Shape::short_list: out.put(Short{int32_t(given.size())}); break;
    case Shape::record:
        // Members beyond the end of the array are written from null, so a record of four given [0,
        // 0, "Title"] ends with an empty text. Surplus elements are ignored.
        for (size_t i = 0; i < shape.parts.size(); ++i)
            write(out, shape.parts[i](), i < given.size() ? given.at(i) : Json());
        return;
    }
    // Both list kinds arrive here after their count. Null has size 0 and nothing to walk, so a
    // list left out becomes a bare zero count.
    for (const Json &element : given)
        write(out, shape.parts[0](), element);
}

} // namespace

const std::map<int, Shape::Of> &messages_to_client() {
    static const Catalogue known = [] {
        Catalogue all;
        add(all, AllLobbyMessages());
        add(all, AllTableMessages());
        return all;
    }();
    return known;
}

std::string spelled(int id, const std::string &text) {
    const auto shape = messages_to_client().find(id);
    if (shape == messages_to_client().end())
        throw std::invalid_argument("there is no message " + std::to_string(id) + " to a client");
    try {
        BodyWriter out;
        write(out, shape->second(), text.empty() ? Json() : Json::parse(text));
        return out.body;
    } catch (const Json::exception &e) {
        throw std::invalid_argument(e.what());
    }
}

} // namespace peer
