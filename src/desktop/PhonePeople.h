#pragma once

// Who can log in on the phone, and whom they all know. A server takes the id for the token that proves it.
namespace phone {

struct Person {
    const char *id, *name;
};
inline constexpr Person accounts[]{{"robin@home", "Robin"}, {"sam@home", "Sam"}, {"charlie@home", "Charlie"}};
inline constexpr Person friends[]{{"phone-ivy", "Ivy Brook"},      {"phone-tom", "Tom Field"},
                                  {"phone-nora", "Nora Lane"},     {"phone-max", "Max Hill"},
                                  {"phone-lucy", "Lucy Marsh"},    {"phone-ben", "Ben Wood"},
                                  {"phone-emma", "Emma Stone"},    {"phone-leo", "Leo Rivers"},
                                  {"phone-grace", "Grace Meadow"}, {"phone-oscar", "Oscar Swift"}};

}  // namespace phone
