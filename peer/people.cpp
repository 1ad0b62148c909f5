/*
 * Invents the crowd of the portal: each person gets a name of their own, perhaps a photo, a motto,
 * some games played and money from the banks. All choices come from one Chance, so their order is
 * part of the result: a roll added or moved changes everybody after it.
 */
#include "peer/people.hpp"
#include "peer/web.hpp"

namespace peer {
namespace {

const std::vector<std::string> first[2] = {
    {"Minh", "Đức", "Quốc", "Tuấn", "Hoàng", "Gia", "Văn", "Hữu", "Thanh", "Công"},
    {"Thảo", "Ngọc", "Mai", "Thu", "Kim", "Bảo", "Phương", "Quỳnh", "Hồng", "Diễm"}};
const std::vector<std::string> second[2] = {
    {"Huy", "Long", "Nam", "Phong", "Khang", "Dũng", "Kiên", "Sơn", "Tài", "Thịnh", "Tùng", "Việt"},
    {"Vy", "Anh", "Linh", "Trang", "Hân", "My", "Nhi", "Chi", "Hà", "Yến", "Thư", "Lan"}};
const std::vector<std::string> third = {"", " 88", " 95", " HN", " SG", " 79", " ĐN"};
// The empty motto stands here twice, so about two people in seven have none.
const std::vector<std::string> mottos = {"",
                                         "",
                                         "Chơi vui là chính",
                                         "Tối nay ai làm vài ván không?",
                                         "Thua keo này bày keo khác",
                                         "Đánh bài như đánh cờ, phải nghĩ ba nước",
                                         "Bận đi làm, tối mới chơi"};

} // namespace

const std::vector<std::string> small_talk = {
    "Chào cả nhà!",
    "Phòng 12 còn thiếu một người nè",
    "Hôm nay bài đẹp quá",
    "Vừa bị chặt đôi heo, đau ghê",
    "Ai chơi Tiến Lên không?",
    "Có ai ở Đà Nẵng không?",
    "Xin ít gold với mọi người ơi :)",
    "Ván này hay thật",
    "Mạng nhà mình chậm quá",
    "Đi ăn cơm đã, lát quay lại nhé",
    "Sáng giờ thắng được 2 triệu rồi",
    "Ai biết cách lên cấp nhanh không?",
    "Tối nay có sự kiện đó",
    "Chúc mọi người may mắn!",
    "Thôi nghỉ đây, thua hoài",
    "Mậu Binh đông vui ghê",
    "Cho mình hỏi két sắt mở ở cấp mấy vậy?",
    "Ai rảnh vào phòng mình đi, cược nhỏ thôi",
};
const std::vector<std::string> replies = {
    "Chào bạn nhé!", "Ừ đúng rồi đó", "Haha", "Để mình vào liền", "Mình cũng nghĩ vậy", "Hên xui thôi bạn ơi", "Ok bạn",
};

std::deque<Person> crowd(Banks &banks, Chance &chance, int size) {
    std::vector<std::pair<std::string, int>> names;
    // Each sex has 10 * 12 * 7 = 840 names, 1680 together. A larger crowd makes names.at() below
    // throw.
    for (int sex : {0, 1})
        for (auto &one : first[sex])
            for (auto &two : second[sex])
                for (auto &end : third)
                    names.emplace_back(one + " " + two + end, sex);
    // Shuffled by hand, as std::shuffle may give another order with another library. Position i -
    // 1 swaps with one from 0 to i - 1, itself included.
    for (size_t i = names.size(); i > 1; --i)
        std::swap(names[i - 1], names[chance.roll(0, int(i) - 1)]);

    const std::vector<std::string> photos[2] = {portraits(0), portraits(1)};
    // A deque, since a Person holds purses and can be neither copied nor moved, and growing at the
    // end leaves those already there in place.
    std::deque<Person> people;
    for (int i = 0; i < size; ++i) {
        Person &p = people.emplace_back(banks);
        std::tie(p.nick, p.sex) = names.at(i);
        // Without photos nothing may be drawn, as Chance cannot choose from an empty list.
        // Otherwise three in four get one.
        if (!photos[p.sex].empty() && chance.roll(1, 4) > 1)
            p.photo = chance.of(photos[p.sex]);
        p.about = chance.of(mottos);
        // The product of two rolls lies between 0 and 3600 and is more often small than large, so
        // beginners outnumber old hands.
        p.played = chance.roll(0, 60) * chance.roll(0, 60);
        p.likes = p.played / 9;
        // From 1,000 up to 810,000,000, again with many small sums. The bank may owe, so this does
        // not fail for want of money.
        pay(banks.gold, p.gold, int64_t(chance.roll(1, 900)) * chance.roll(1, 900) * 1000);
        pay(banks.silver, p.silver, chance.roll(0, 500));
    }
    return people;
}

} // namespace peer
