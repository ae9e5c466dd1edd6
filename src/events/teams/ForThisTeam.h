#pragma once

#include <string>

#include "events/teams/NBrandHelper.h"
#include "network/NGameNetwork.h"
#include "userdata/teams/NBrandData.h"

// For what is asked in the player's team: an answer that finds him in another one has failed, and tells nothing.
template <class Reply, class Owner>
NGameNetwork::OnResult<Reply> ForThisTeam(Owner* owner, std::function<void(bool ok, const Reply& reply)> onReply) {
    return Bind(owner, [team = NBrandHelper::BrandData().GuildId(), onReply](bool ok, const Reply& reply) {
        const bool isSame = team == NBrandHelper::BrandData().GuildId();
        onReply(ok && isSame, isSame ? reply : Reply());
    });
}
