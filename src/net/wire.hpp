#pragma once
#include <algorithm>
#include <boost/pfr.hpp>
#include <concepts>
#include <cstdint>
#include <cstring>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// The field codec of every connection. A message or record is a plain struct whose members stand in wire order:
//
//   struct st00_PHOTO01 { String szPHOTO; Byte nBIG_PHOTO; };
//   struct S_00_REQ_ENTERGAME01 { static constexpr int ID = 108; Seq nIDX; String szGAMECODE; };
//
//   std::string body = bytes_of(S_00_REQ_ENTERGAME01{.szGAMECODE = "01"});
//   auto message = read<S_00_REQ_ENTERGAME01>(body);
//
// A struct holds these types and other such structs, at most 100 members, and never inherits. Numbers are
// little-endian.

// An int that knows its width on the wire. It holds 32 bits; a narrower one is cut when it is written.
template <int Width> struct WireInt {
    using Type = std::conditional_t<Width == 1, uint8_t, std::conditional_t<Width == 2, int16_t, int32_t>>;
    int32_t v = 0;

    constexpr operator int32_t() const { return v; }
    template <class E>
        requires std::is_enum_v<E>
    constexpr explicit operator E() const {
        return E(v);
    }
    template <class T>
        requires std::is_arithmetic_v<T> || std::is_enum_v<T>
    constexpr WireInt &operator=(T x) {
        v = int32_t(x);
        return *this;
    }
    constexpr WireInt &operator+=(int32_t x) { return *this = v + x; }
    constexpr WireInt &operator-=(int32_t x) { return *this = v - x; }
    constexpr WireInt &operator++() { return *this += 1; }
    constexpr WireInt &operator--() { return *this -= 1; }

    template <class E>
        requires(std::is_enum_v<E> && !std::convertible_to<E, int>)
    friend constexpr bool operator==(WireInt a, E b) {
        return a.v == int32_t(b);
    }
};
using Byte = WireInt<1>; // 0 to 255 when read
using Short = WireInt<2>;
using Long = WireInt<4>;

using String = std::string; // at most 32767 bytes; valid UTF-8 when read: what was not is U+FFFD

template <class T> using List = std::vector<T>;        // with a 32-bit count
template <class T> struct ShortList : std::vector<T> { // with a 16-bit count
    using std::vector<T>::vector;
};
using ByteArray = ShortList<Byte>;

// The sequence number that a request begins with, as a member named nIDX; sending sets it.
struct Seq {
    Long number;
    constexpr operator int32_t() const { return number; }
};
template <class Request>
concept Numbered = std::same_as<decltype(Request::nIDX), Seq>;

// A value wider than 32 bits: money, or the index of a mail or gift. Its halves are decimal.
struct Int64 {
    Long nHI, nLO;

    static constexpr int64_t unit = 100'000'000;
    static constexpr Int64 of(int64_t x) { return {int32_t(x / unit), int32_t(x % unit)}; }
    constexpr Int64 &operator=(int64_t x) { return *this = of(x); }
    constexpr int64_t value() const { return nHI * unit + nLO; }
};
using Money = Int64;

// Reads what is there: a member that no longer fits ends the body, so that it and all after it are zero or empty.
// No count or length is trusted: time and memory follow from the size of the body.
template <class T> T read(std::string_view body);
template <class T> std::string bytes_of(const T &message);

// The same for a message that a server has sent. Where its body and the fields differ in length, the log says so.
template <class T> T received(int id, std::string_view body);
void log_odd_message(int id, const char *what); // once for each number; never add anything of its content

// Every header of messages ends with the list of those it declares, so that a test or a server can go through them.
template <class... M> struct Messages {};

// The fewest bytes that a value takes: a list's count is held against what is left of the body.
template <class T>
constexpr size_t least_size = [] {
    return []<size_t... I>(std::index_sequence<I...>) {
        return (size_t(0) + ... + least_size<boost::pfr::tuple_element_t<I, T>>);
    }(std::make_index_sequence<boost::pfr::tuple_size_v<T>>());
}();
template <int Width> constexpr size_t least_size<WireInt<Width>> = Width;
template <> inline constexpr size_t least_size<String> = 2;
template <class T> constexpr size_t least_size<List<T>> = 4;
template <class T> constexpr size_t least_size<ShortList<T>> = 2;

class BodyReader {
  public:
    explicit BodyReader(std::string_view body) : at(body.data()), end(at + body.size()) {}
    bool lacks = false;                     // the body has ended before the fields
    bool over() const { return at == end; } // and not behind them

    template <int Width> void get(WireInt<Width> &x) { x = number<typename WireInt<Width>::Type>(); }
    void get(String &text);
    template <class T> void get(List<T> &list) { elements(list, number<int32_t>()); }
    template <class T> void get(ShortList<T> &list) { elements(list, number<int16_t>()); }
    template <class Record> void get(Record &record) {
        boost::pfr::for_each_field(record, [this](auto &member) { this->get(member); });
    }

  private:
    const char *at, *end;
    int depth = 0; // of lists in lists

    const char *take(size_t size) {
        if (size_t(end - at) >= size)
            return std::exchange(at, at + size);
        lacks = true;
        at = end;
        return nullptr;
    }
    template <class Int> Int number() {
        Int x = 0;
        if (const char *bytes = take(sizeof x))
            std::memcpy(&x, bytes, sizeof x);
        return x;
    }
    template <class T> void elements(std::vector<T> &list, int32_t count) {
        static_assert(least_size<T> > 0, "a list of nothing would have no end");
        if (++depth > 8) // only records that hold their like get so deep
            at = end;
        if (count > 0)
            list.reserve(std::min(size_t(count), size_t(end - at) / least_size<T> + 1));
        for (; count > 0 && at < end; --count)
            get(list.emplace_back());
        lacks |= count > 0;
        --depth;
    }
};

class BodyWriter {
  public:
    std::string body;

    template <int Width> void put(WireInt<Width> x) { number(typename WireInt<Width>::Type(x.v)); }
    void put(const String &text);
    template <class T> void put(const List<T> &list) { elements<int32_t>(list, list.size()); }
    template <class T> void put(const ShortList<T> &list) {
        elements<int16_t>(list, std::min<size_t>(list.size(), 32767));
    }
    template <class Record> void put(const Record &record) {
        boost::pfr::for_each_field(record, [this](const auto &member) { this->put(member); });
    }

  private:
    template <class Int> void number(Int x) { body.append(reinterpret_cast<const char *>(&x), sizeof x); }
    template <class Int, class T> void elements(const std::vector<T> &list, size_t count) {
        number(Int(count));
        for (size_t i = 0; i < count; ++i)
            put(list[i]);
    }
};

template <class T> T read(std::string_view body) {
    T message;
    BodyReader(body).get(message);
    return message;
}

template <class T> T received(int id, std::string_view body) {
    T message;
    BodyReader reader(body);
    reader.get(message);
    if (reader.lacks || (!reader.over() && !std::is_empty_v<T>)) // of some it matters only that they come
        log_odd_message(id, reader.lacks ? "is shorter than its fields" : "is longer than its fields");
    return message;
}

template <class T> std::string bytes_of(const T &message) {
    BodyWriter writer;
    writer.put(message);
    return std::move(writer.body);
}
