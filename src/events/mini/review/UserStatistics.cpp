/*
 * Registers the server fields of the statistics request and its reply.
 */
#include "events/mini/review/UserStatistics.h"

DESCRIBE(GetUserStatisticsRequest) {
    SERVER_FIELD(project);
    SERVER_FIELD(user_id);
}

DESCRIBE(GetUserStatisticsReply) {
    SERVER_FIELD(err_code);
    SERVER_FIELD(user_achievement);
}
