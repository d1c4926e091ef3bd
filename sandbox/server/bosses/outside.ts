import { Feature } from '#data/features';
import { outsideFights } from '../../content/bosses/outside';
import { mapOf } from '../../content/stages';
import { did } from '../actions';
import { eachDay, seconds } from '../clock';
import { answer, keep, keepForAll, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import type { World } from '../core/World';
import { isOpenFor } from '../functions';
import { guildOf, memberOf, personsOf } from '../guild/guilds';
import { dropsOf } from '../items';
import { correctExtra } from '../keptSettings';
import { alike, everybody, type Person, personById } from '../people';
import { goHome, OWN_SIDE, spoils } from '../rooms/Battle';
import { away } from '../rooms/modes';
import { SharedBattle, sharedBattleOf } from '../rooms/SharedBattle';
import { Channel, inGuild, say } from '../social/chat';
import { codeOf, paramOf, rowOf } from '../tables';
import { INGOT, money, pay } from '../wallet';

type Player = Entity<'Player'>;

/** Seconds from the death of a boss until it respawns. */
const ABSENCE = 600;
/** Maximum length of a fight in seconds. */
const SECONDS = 3600;
const RIVALS = 3;
/** Seconds until a simulated guild member comes to help. */
const HELP_COMES = 8;
const INSPIRE = 1;
/** Seconds by which the client's clock may be ahead of the server's. */
const TOLERANCE = 1;

interface Lair {
  hp: number;
  /** Time in seconds at which the boss last spawned. */
  since: number;
  /** Time in seconds at which the boss respawns; 0 while the boss is alive. */
  back: number;
}
const lairs = keepForAll('outside', (): Record<string, Lair> => ({}));
const kept = keep('outside', () => ({
  /** Spawn time of each boss when the player last paid for a challenge. */
  visits: {} as Record<string, number>,
  /** Number of novice bosses that the player has defeated. */
  novices: 0,
}));

/** Corrects the client's count of defeated novice bosses, because the client already raises it before a fight. */
const bringBack = (player: Player) => correctExtra(player, 'enterOutSidePersonal', kept(player).novices);

const keyOf = (chaId: number, bossId: number) => `${chaId}_${bossId}`;
const fightOf = (chaId: number, bossId: number) => outsideFights[chaId]?.[bossId - 1];

const battles = new WeakMap<World, Map<string, SharedBattle<'SBossRoom'>>>();
const battlesIn = (world: World) => {
  let all = battles.get(world);
  if (!all) battles.set(world, (all = new Map()));
  return all;
};

// State of the bosses

function lairOf(world: World, chaId: number, bossId: number): Lair {
  const { health } = fightOf(chaId, bossId);
  return (lairs({ world })[keyOf(chaId, bossId)] ??= { hp: health, since: seconds({ world }), back: 0 });
}

function recordOf(world: World, chaId: number, bossId: number) {
  const { hp, since, back } = lairOf(world, chaId, bossId);
  const { health } = fightOf(chaId, bossId);
  return { chaId, bossId, bossTime: since, bossRefreshTime: back, hp, maxHp: health };
}

const tellAll = (world: World, chaId: number, bossId: number): void => {
  const record = recordOf(world, chaId, bossId);
  for (const { client } of world.players) {
    client.onUpdateSBossState(chaId, bossId, !record.bossRefreshTime, record.bossRefreshTime);
    client.onGetSBossTowerInfo([record]);
  }
};

/** Respawns all bosses whose respawn time has come. */
function refresh(world: World): void {
  for (const [key, lair] of Object.entries(lairs({ world }))) {
    if (!lair.back || lair.back > seconds({ world })) continue;
    const [chaId, bossId] = key.split('_').map(Number);
    Object.assign(lair, { hp: fightOf(chaId, bossId)?.health ?? 0, since: seconds({ world }), back: 0 });
    if (fightOf(chaId, bossId)) tellAll(world, chaId, bossId);
  }
}

/**
 * Returns the number of players in the room. Without a running fight, returns the number of simulated rivals who will
 * join.
 */
function crowdAt(world: World, chaId: number, bossId: number): number {
  const battle = battlesIn(world).get(keyOf(chaId, bossId));
  return battle?.fighters.size ?? (lairOf(world, chaId, bossId).back ? 0 : RIVALS);
}

const tellCount = (world: World, chaId: number, bossId: number): void => {
  const num = crowdAt(world, chaId, bossId);
  for (const { client } of world.players) client.onUpdateSBossPlayerNum(chaId, bossId, num);
};

whenJoined(player => {
  const visits = Object.entries(kept(player).visits).map(([key, bossTime]) => {
    const [chaId, bossId] = key.split('_').map(Number);
    return { chaId, bossId, bossTime };
  });
  player.client.onLoadSBossTower(visits);
  bringBack(player);
  player.addLoopTimer(1, () => refresh(player.world));
});

eachDay(({ props }) => {
  props.SBossTowerCount = Math.max(props.SBossTowerCount, paramOf('S_BOSS_TIMES')!);
  props.SBossGiveHandCount = paramOf('OUTSIDE_GIVE_HAND_TIMES')!;
});

// Fights

/**
 * Starts a fight. Its winner is the player who owns the boss when the boss dies. The first attacker owns the boss; if
 * the owner dies, the killer becomes the owner.
 */
function begin(player: Player, chaId: number, bossId: number): SharedBattle<'SBossRoom'> {
  const { world } = player;
  const { name, map, level, heroId, health, row } = fightOf(chaId, bossId);
  const lair = row.noob ? { hp: health } : lairOf(world, chaId, bossId);
  const hold = (rid: number) => {
    battle.roomProps.bossOwnerRid = rid;
    turnMates();
  };
  /** Lets simulated helpers attack the owner of the boss, unless the owner is on their side. */
  const turnMates = () => {
    const { bossOwnerRid } = battle.roomProps;
    for (const { player, agent } of battle.fighters.values()) {
      const { rid, aidTRid } = agent.props;
      if (!aidTRid || player) continue;
      agent.props.targetRid = [rid, aidTRid].includes(bossOwnerRid) ? 0 : bossOwnerRid;
    }
  };
  /** Returns the fighter whom the player `rid` helps, or undefined if that fighter isn't in the room. */
  const helpedBy = (rid: number) => battle.fighters.get(battle.fighters.get(rid)?.agent.props.aidTRid ?? 0);
  /**
   * Returns the player who owns the boss if `rid` attacks it: the helped player, or the helper while the helped player
   * is dead or absent.
   */
  const heirOf = (rid: number): number => {
    const heirs = [helpedBy(rid), battle.fighters.get(rid)];
    // Excludes dead players, because their last damage may arrive after their death.
    return heirs.find(heir => heir && !heir.fellAt)?.person.rid ?? 0;
  };
  const battle = new SharedBattle<'SBossRoom'>(world, 'SBossRoom', {
    props: { chaId, bossId },
    name,
    map: mapOf(map),
    level,
    boss: heroId,
    health: { left: lair.hp, full: health },
    seconds: SECONDS,
    isContest: true,
    fallen: { backAfter: Number.POSITIVE_INFINITY },
    hurt(by, _, left) {
      lair.hp = left;
      const { bossOwnerRid } = battle.roomProps;
      const owner = heirOf(bossOwnerRid || by.rid);
      // When the boss dies, the helped player becomes its owner, even if that player is dead.
      const heir = left > 0 ? owner : (helpedBy(owner)?.person.rid ?? owner);
      if (heir !== bossOwnerRid) hold(heir);
      if (left > 0 || row.noob) return;
      Object.assign(lair, { back: seconds({ world }) + ABSENCE });
      tellAll(world, chaId, bossId);
    },
    fell({ rid }, by) {
      if (battle.roomProps.bossOwnerRid === rid) hold(by ? heirOf(by.rid) : 0);
    },
    changed() {
      const { bossOwnerRid } = battle.roomProps;
      if (bossOwnerRid && !battle.fighters.has(bossOwnerRid)) hold(0);
      else turnMates();
      if (!row.noob) tellCount(world, chaId, bossId);
    },
    won(winner, { client, props }) {
      // A novice boss only costs a challenge if the player wins.
      if (row.noob) {
        winner.props.SBossTowerCount--;
        kept(winner).novices++;
      }
      const { rid } = winner.character;
      const isOwner = props.bossOwnerRid === rid;
      const items = isOwner ? spoils(winner, dropsOf(row.monsterDrop)) : [];
      // Sends the result after the final `bossOwnerRid`, because the clients need that property to show the result.
      queueMicrotask(() => client.onPass(items));
    },
    left: bringBack,
    // Called when the time limit is reached.
    lost(player) {
      bringBack(player);
      goHome(player);
    },
    ended() {
      if (row.noob) return;
      battlesIn(world).delete(keyOf(chaId, bossId));
      tellCount(world, chaId, bossId);
    },
  });
  return battle;
}

/**
 * Returns simulated players as rivals. They have about half of the player's power, and aren't in the player's guild.
 */
function rivalsOf({ world, props }: Player): Person[] {
  const others = everybody({ world }).filter(({ isMadeUp, isOnline, props: { partyId } }) => {
    return isMadeUp && isOnline && !(partyId && partyId === props.partyId);
  });
  return alike(others, 0.5 * props.ability).slice(0, RIVALS);
}

const isFree = (player: Player, chaId: number): boolean => {
  const reached = isOpenFor(player, Feature.PLANS) ? player.props.planId : 0;
  return (rowOf('OutsideData', chaId)?.planLevel ?? 0) <= reached;
};

/** Returns 0 if the player can challenge the boss, or an error code. */
function refusalOf(player: Player, chaId: number, bossId: number, isNovice: boolean): number {
  const row = fightOf(chaId, bossId)?.row;
  if (
    !row ||
    !!row.noob !== isNovice ||
    !isOpenFor(player, Feature.OUTSIDE_BOSSES) ||
    !isFree(player, chaId)
  ) {
    return codeOf('s_boss_gone');
  }
  if (isNovice) return bossId === kept(player).novices + 1 ? 0 : codeOf('s_boss_gone');
  if (lairOf(player.world, chaId, bossId).back) return codeOf('s_boss_gone');
  const size = battlesIn(player.world).get(keyOf(chaId, bossId))?.fighters.size ?? 0;
  return size < row.player! ? 0 : codeOf('s_boss_full');
}

/**
 * Lets the player join the fight. The first challenge of a boss costs one of the day's challenges; further ones are
 * free until the boss dies.
 */
function enter(player: Player, chaId: number, bossId: number): void {
  const { world, client, props } = player;
  refresh(world);
  const { visits } = kept(player);
  const key = keyOf(chaId, bossId);
  let ret = away(player) || refusalOf(player, chaId, bossId, false);
  const isFresh = !ret && visits[key] !== lairOf(world, chaId, bossId).since;
  if (isFresh && props.SBossTowerCount <= 0) ret = codeOf('common_chal_times_not_enough');
  // The client saves the boss's spawn time when the challenge is accepted, so it needs the current spawn time first.
  if (!ret) client.onGetSBossTowerInfo([recordOf(world, chaId, bossId)]);
  client.onChallengeSBoss(ret, chaId, bossId);
  if (ret) return;
  if (isFresh) props.SBossTowerCount--;
  visits[key] = lairOf(world, chaId, bossId).since;
  did(player, 'outside');
  returns.delete(player);
  let battle = battlesIn(world).get(key);
  const giveBack = () => {
    if (!isFresh) return;
    props.SBossTowerCount++;
    delete visits[key];
  };
  const isFirst = !battle;
  if (!battle) battlesIn(world).set(key, (battle = begin(player, chaId, bossId)));
  battle.join(player, OWN_SIDE, undefined, 0, giveBack);
  if (isFirst) {
    for (const rival of rivalsOf(player)) battle.join(rival);
  }
}

// Revivals, buffs, help and requests

/**
 * Each player's purchases in the current fight: the number of revivals, and the time in seconds at which each buff was
 * last bought.
 */
const returns = new WeakMap<
  Player,
  { battle: SharedBattle; count: number; bought: Record<number, number> }
>();
function accountOf(player: Player, battle: SharedBattle) {
  let account = returns.get(player);
  if (account?.battle !== battle) returns.set(player, (account = { battle, count: 0, bought: {} }));
  return account;
}

const outsideBattleOf = (player: Player): SharedBattle<'SBossRoom'> | undefined => {
  const battle = sharedBattleOf(player);
  return battle && 'chaId' in battle.roomProps ? battle : undefined;
};

/** Returns whether somebody already helps the player `rid`. */
const hasHelper = (battle: SharedBattle, rid: number) =>
  [...battle.fighters.values()].some(({ agent }) => agent.props.aidTRid === rid);

/** Lets a simulated guild member of similar power join as the player's helper after a few seconds. */
function awaitMate(player: Player, battle: SharedBattle): void {
  const guild = guildOf(player);
  const mates = guild ? personsOf(player, guild) : [];
  const mate = alike(mates, player.props.ability).find(
    ({ isMadeUp, isOnline, rid }) => isMadeUp && isOnline && !battle.fighters.has(rid),
  );
  const { rid } = player.character;
  battle.addOnceTimer(HELP_COMES, () => {
    if (mate && battle.fighters.has(rid) && !hasHelper(battle, rid)) {
      battle.join(mate, OWN_SIDE, undefined, rid);
    }
  });
}

answer('Player', {
  getSBossInfo(player, chaId, bossId) {
    const { world, client } = player;
    refresh(world);
    const wanted = (outsideFights[chaId] ?? []).flatMap(({ row }, at) =>
      row.noob || (bossId && bossId !== at + 1) ? [] : at + 1,
    );
    client.onGetSBossTowerInfo(wanted.map(id => recordOf(world, chaId, id)));
    for (const id of wanted) {
      client.onUpdateSBossPlayerNum(chaId, id, crowdAt(world, chaId, id));
    }
  },
  challengeSBoss: enter,
  challengePersonalSBoss(player, chaId, bossId) {
    const { client, props } = player;
    const ret =
      away(player) ||
      refusalOf(player, chaId, bossId, true) ||
      (props.SBossTowerCount > 0 ? 0 : codeOf('common_chal_times_not_enough'));
    client.onChallengePersonalSBoss(ret, chaId, bossId);
    if (ret) return;
    did(player, 'outside');
    returns.delete(player);
    begin(player, chaId, bossId).join(player);
  },
  reqSBossRelive(player) {
    const battle = outsideBattleOf(player);
    if (!battle?.isDown(player)) {
      const reason = battle && !battle.isPlaying ? 's_boss_help_over' : 'world_boss_agent_not_dead';
      return player.client.onSBossRelive(codeOf(reason));
    }
    const account = accountOf(player, battle);
    const { resurgence = [], resurgenceType = [] } = rowOf('OutsideData', battle.roomProps.chaId)!;
    const at = (list: readonly number[]) => list[account.count] ?? list.at(-1) ?? 0;
    const ret = pay(player, [money(at(resurgenceType), at(resurgence))]);
    player.client.onSBossRelive(ret);
    if (ret) return;
    account.count++;
    battle.revive(player);
  },
  reqSBossBuff(player, kind) {
    const battle = outsideBattleOf(player);
    const row = rowOf('OutsideData', battle?.roomProps.chaId);
    if (!battle || !row || battle.isDown(player)) {
      return player.client.onSBossBuff(codeOf('battle_you_die'), kind);
    }
    const { bought } = accountOf(player, battle);
    const which = kind === INSPIRE ? INSPIRE : INSPIRE + 1;
    const [cd = 0, price = 0] =
      which === INSPIRE ? [row.inspireCd, row.inspirePrice] : [row.addHpCd, row.addHpPrice];
    const isRested = seconds(player) >= (bought[which] ?? 0) + cd / 1000 - TOLERANCE;
    const isHealthy = which !== INSPIRE && !battle.isHurt(player);
    const refusal = !battle.isPlaying
      ? 's_boss_help_over'
      : isHealthy
        ? 's_boss_healthy'
        : !isRested && 'fight_skill_cd_limit';
    const ret = refusal ? codeOf(refusal) : pay(player, [money(INGOT, price)]);
    player.client.onSBossBuff(ret, kind);
    if (ret) return;
    bought[which] = seconds(player);
    battle.roomOf(player)?.client.onSBossBuff(which);
  },
  reqHelpFromSBoss(player) {
    const battle = outsideBattleOf(player);
    const { name, rid } = player.character.props;
    const { partyId } = player.props;
    if (!battle || !partyId || !rid || hasHelper(battle, rid)) return;
    const { chaId, bossId } = battle.roomProps;
    const boss = fightOf(chaId, bossId).name;
    const params = [name!, boss, [chaId, bossId, rid].join()];
    say(player, Channel.GUILD, { key: 's_boss_help', params, to: inGuild(partyId) });
    awaitMate(player, battle);
  },
  reqEnterHelpFromSBoss(player, chaId, bossId, rid) {
    const { client, props } = player;
    const caller = personById(player, rid)?.player;
    const battle = caller && outsideBattleOf(caller);
    const guild = guildOf(player);
    const isThere = battle?.roomProps.chaId === chaId && battle.roomProps.bossId === bossId;
    const isMate = !!caller && caller !== player && !!guild && !!memberOf(guild, caller);
    const refusal =
      !battle?.isPlaying ||
      !isThere ||
      !isMate ||
      !isOpenFor(player, Feature.OUTSIDE_BOSSES) ||
      !isFree(player, chaId)
        ? 's_boss_help_over'
        : props.SBossGiveHandCount <= 0
          ? 'common_chal_times_not_enough'
          : hasHelper(battle, rid) && 's_boss_has_helper';
    const ret = away(player) || (refusal ? codeOf(refusal) : 0);
    client.onEnterHelpFromSBoss(ret, chaId, bossId);
    if (ret) return;
    props.SBossGiveHandCount--;
    returns.delete(player);
    battle!.join(player, OWN_SIDE, undefined, rid, () => void props.SBossGiveHandCount++);
  },
});
