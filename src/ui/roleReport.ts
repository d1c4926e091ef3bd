import { type Of, use } from '#platform/core/classes';
import { GameConfig } from '#platform/core/GameConfig';

/**
 * Returns the data about the player that the operator's page receives after the login and after each new
 * level.
 */
export function roleReport(player: Of<'Player'>) {
  const { rid, sex, exp, job, name, level, partyName, ingot, vipLevel, svrId } = player;
  return {
    zoneId: GameConfig.REGION_ID,
    rid,
    sex,
    exp,
    job,
    name,
    level,
    partyName,
    ingot,
    coin: player.gold,
    rechargeMoney: use('PlatformUtils')?.transformToRMB(player.rechargeIngotTotal),
    vipLevel,
    createTime: player.firstLogin || 0,
    svrId,
    power: player.ability,
  };
}
