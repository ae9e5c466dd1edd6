#pragma once

// What the records of analytics share.
struct NBiDef {
    static inline long long lastLoginTimeStamp = 0;  // local seconds; 0: the servers have not answered a log-in yet

    // Fields that the phone maker's SDK adds itself, or has no use for. The services count on "serverTIme" as it is.
    static constexpr const char* FIREBASE_USELESS_PARAMS[] = {"deviceOsVersion",
                                                              "mnc",
                                                              "device",
                                                              "idfv",
                                                              "idfa",
                                                              "gps_adid",
                                                              "android_id",
                                                              "game_version",
                                                              "logId",
                                                              "mcc",
                                                              "platform",
                                                              "nation",
                                                              "device_id",
                                                              "deploy_platform",
                                                              "client_time",
                                                              "client_utc_time",
                                                              "language",
                                                              "serverTIme",
                                                              "constantWinCount",
                                                              "memory",
                                                              "level",
                                                              "group_version"};
};
