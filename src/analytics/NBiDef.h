#pragma once

// What the records of analytics share.
struct NBiDef {
    static inline long long lastLoginTimeStamp = 0;  // local seconds; 0: the servers have not answered a log-in yet
};
