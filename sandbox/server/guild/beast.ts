import { Feature } from '#data/features';
import { beastFight, guildBeasts } from '#sandbox/content/guild/beast';
import { mapOf } from '#sandbox/content/stages';
import { did } from '../actions';
import { beginOf, dayNumber, dayOf, eachDay, onWindow, seconds, windowOf } from '../clock';
import { answer, follow, keepForAll } from '../core/area';
import type { Entity } from '../core/Entity';
import type { World } from '../core/World';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import { type Person, personById } from '../people';
import { awardFor } from '../rankings';
import { goHome, OWN_SIDE, spoils } from '../rooms/Battle';
import { away } from '../rooms/modes';
import { SharedBattle } from '../rooms/SharedBattle';
import { sendMail } from '../social/mail';
import { codeOf, paramOf, rowOf, rowsOf } from '../tables';
import { GOLD, money, pay } from '../wallet';
import { type Guild, guildOf, guildsIn, memberOf, personsOf } from './guilds';

// Beasts that the members of a guild fight together. The damage of all members is added up until the beast leaves. Then
// each fighter gets one reward for the fighter's rank, and one for the guild's total damage.

type Player = Entity<'Player'>;
type Beast = (typeof guildBeasts)[number];
interface Here {
  readonly world: World;
}

const HEALTH = 50_000_000;
/** Number of simulated members who fight together with real ones. */
const COMPANY = 3;
/**
 * Minimum remaining time in seconds of a fight that players can still join. With less time left, a new fight starts.
 */
const ENOUGH = 60;
/** Damage per second of a simulated member while no real player fights, as a share of the member's power. */
const ZEAL = 0.002;
/** Gold that a player gets after each fight, won or lost. */
const CONSOLATION = 2000;

const hurts = keepForAll('guildBeasts', (): Record<string, Record<number, number>> => ({}));
const keyOf = (guild: Guild, { id }: Beast): string => `${guild.id} ${id}`;
const hurtsOf = (here: Here, guild: Guild, beast: Beast) => (hurts(here)[keyOf(guild, beast)] ??= {});
const totalOf = (here: Here, guild: Guild, beast: Beast) =>
  Object.values(hurtsOf(here, guild, beast)).reduce((sum, hurt) => sum + hurt, 0);

const ranksOf = (here: Here, guild: Guild, beast: Beast) =>
  Object.entries(hurtsOf(here, guild, beast))
    .map(([rid, hurt]) => ({ person: personById(here, Number(rid)), hurt: Math.round(hurt) }))
    .filter((rank): rank is { person: Person; hurt: number } => !!rank.person)
    .sort((a, b) => b.hurt - a.hurt)
    .map(({ person, hurt }, index) => ({ person, hurt, rank: index + 1 }));

const rankText = (here: Here, guild: Guild, beast: Beast): string =>
  JSON.stringify(
    ranksOf(here, guild, beast).map(({ person, hurt, rank }) => ({
      rid: person.rid,
      name: person.name,
      hurt,
      allRank: rank,
    })),
  );

// Arrival of the beasts, and rewards when they leave

const tellState = (world: World, { id }: Beast, flag: number) => {
  for (const player of world.players) if (guildOf(player)) player.client.onUpdatePartyBossState(id, flag);
};

function award(world: World, guild: Guild, beast: Beast): void {
  const { datas, rankAward, bossName } = rowOf('GuildBoss', beast.id)!;
  const total = totalOf({ world }, guild, beast);
  const tier = datas.findLast(({ normDamage }) => normDamage <= total);
  for (const { person, rank } of ranksOf({ world }, guild, beast)) {
    // Players who have left the guild get no reward.
    if (person.isMadeUp || !memberOf(guild, person)) continue;
    const range = awardFor(rankAward, rank);
    const text = `迎战${bossName}，少侠伤害为全帮第${rank}，特奉上奖励。`;
    if (range) sendMail(person, { title: `${bossName}排名奖励`, text, goods: dropsOf(range.award) });
    const all = `全帮合力迎战${bossName}，得${tier?.name}${tier?.level}，参战者皆有份。`;
    if (tier) sendMail(person, { title: `${bossName}帮会奖励`, text: all, goods: dropsOf(tier.normAward) });
  }
}

for (const beast of guildBeasts) {
  onWindow(beast.cycleId, {
    open(world) {
      const { start, end } = windowOf({ world }, beast.cycleId)!;
      for (const guild of guildsIn({ world })) {
        const company = companyOf(world, guild);
        hours({ world })[keyOf(guild, beast)] = {
          since: start / 1000,
          end: end / 1000,
          company: company.map(({ rid }) => rid),
        };
        // When a beast appears, its damage list already contains a few simulated members.
        hurts({ world })[keyOf(guild, beast)] = Object.fromEntries(
          company.map(({ rid, props }, index) => [rid, Math.round((6 * props.ability) / (index + 1))]),
        );
      }
      tellState(world, beast, 1);
    },
    close(world) {
      for (const guild of guildsIn({ world })) {
        fights.get(world)?.get(guild.id)?.battle.end(false);
        goOn({ world }, guild, beast);
        award(world, guild, beast);
      }
      tellState(world, beast, 0);
    },
  });
}

const present = (here: Here): Beast | undefined => guildBeasts.find(({ cycleId }) => windowOf(here, cycleId));

/** Returns whether a beast is here, or one will appear before the daily reset. */
const comesToday = (player: Player): boolean =>
  guildBeasts.some(({ cycleId }) => dayOf(beginOf(player, cycleId)) <= dayNumber(player));

eachDay(({ props }) => {
  props.partyBossCount = paramOf('PARTY_BOSS_USER_CHALLEGE_NUM')!;
  props.partyBossBuyCount = 0;
});

// Fights and requests

const companyOf = (world: World, guild: Guild): Person[] =>
  personsOf({ world }, guild)
    .filter(({ isMadeUp, isOnline }) => isMadeUp && isOnline)
    .slice(0, COMPANY);

/** Last fight of each guild against a beast, by guild ID. */
const fights = new WeakMap<World, Map<number, { battle: SharedBattle<'PartyRoom'>; end: number }>>();

/** Sends players home from the guild's fight when they leave the guild. */
follow('partyId', player => {
  for (const [id, { battle }] of fights.get(player.world) ?? []) {
    if (id !== player.props.partyId && battle.isPlaying && battle.players.includes(player)) goHome(player);
  }
});

/**
 * Simulated members who fight a beast, and the period for which their damage hasn't been added yet. The key consists of
 * the guild's ID and the beast's ID.
 */
const hours = keepForAll(
  'guildBeastCompanies',
  (): Record<string, { since: number; end: number; company: readonly number[] }> => ({}),
);

function goOn({ world }: Here, guild: Guild, beast: Beast): void {
  const left = hours({ world })[keyOf(guild, beast)];
  if (!left) return;
  const lasts = Math.min(seconds({ world }), left.end) - left.since;
  left.since += lasts;
  if (fights.get(world)?.get(guild.id)?.battle.isPlaying) return;
  const damage = hurtsOf({ world }, guild, beast);
  for (const [index, rid] of left.company.entries()) {
    const ability = personById({ world }, rid)?.props.ability ?? 0;
    damage[rid] = (damage[rid] ?? 0) + (lasts * ZEAL * ability) / (index + 1);
  }
}

/** Returns the duration of a fight in seconds. No fight lasts longer than the beast stays. */
const lengthOf = (world: World, { cycleId }: Beast): number => {
  const { end = 0 } = windowOf({ world }, cycleId) ?? {};
  return Math.max(1, Math.min(beastFight.seconds, Math.floor(end / 1000) - seconds({ world })));
};

function begin(world: World, guild: Guild, beast: Beast): SharedBattle<'PartyRoom'> {
  goOn({ world }, guild, beast);
  const damage = hurtsOf({ world }, guild, beast);
  const total = () => Math.round(totalOf({ world }, guild, beast));
  const consoled = (player: Player) => spoils(player, [money(GOLD, CONSOLATION)]);
  const battle: SharedBattle<'PartyRoom'> = new SharedBattle(world, 'PartyRoom', {
    props: { bossId: beast.id, totalHurt: total() },
    name: beast.name,
    map: mapOf(beast.map),
    level: 20 + 8 * guild.level,
    boss: beast.heroId,
    health: { left: HEALTH, full: HEALTH },
    seconds: lengthOf(world, beast),
    fallen: 'lose',
    // Shows the damage in all fights against this beast, not only in the current one.
    ranks: () =>
      ranksOf({ world }, guild, beast).map(({ person, hurt, rank }) => ({
        ...{ rid: person.rid, name: person.name, icon: person.props.icon },
        ...{ hurt, allRank: rank },
      })),
    hurt({ rid }, amount) {
      damage[rid] = (damage[rid] ?? 0) + amount;
      battle.roomProps.totalHurt = total();
    },
    ended() {
      const left = hours({ world })[keyOf(guild, beast)];
      if (left) left.since = Math.min(seconds({ world }), left.end);
    },
    won: (player, { client }) => client.onPass(consoled(player)),
    lost: (player, { client }) => client.onFail(consoled(player)),
  });
  for (const person of companyOf(world, guild)) battle.join(person);
  return battle;
}

function fight(player: Player, guild: Guild, beast: Beast): void {
  const { world } = player;
  let known = fights.get(world);
  if (!known) fights.set(world, (known = new Map()));
  const former = known.get(guild.id);
  const isOpen = former?.battle.isPlaying && former.end - seconds(player) > ENOUGH;
  const battle = isOpen ? former.battle : begin(world, guild, beast);
  if (!isOpen) known.set(guild.id, { battle, end: seconds(player) + lengthOf(world, beast) });
  battle.join(player, OWN_SIDE, undefined, 0, () => void player.props.partyBossCount++);
}

/** Returns a message key if the player can't fight the beast. */
function refusal(player: Player, id: number): string | undefined {
  if (!guildOf(player)) return 'party_self_not_in_party';
  if (player.props.partyBossCount <= 0) return 'party_boss_count_insufficient';
  return present(player)?.id === id && isOpenFor(player, Feature.GUILD_BEAST)
    ? undefined
    : 'party_boss_not_opened';
}

answer('Player', {
  getPartyBossList(player) {
    const guild = guildOf(player);
    if (!guild) return;
    const here = present(player);
    if (here) goOn(player, guild, here);
    player.client.onPartyBossList(
      guildBeasts.map(beast => ({
        id: beast.id,
        hp: present(player) === beast ? HEALTH : 0,
        maxHp: HEALTH,
        bossTime: Math.floor((windowOf(player, beast.cycleId)?.start ?? 0) / 1000),
        rankList: rankText(player, guild, beast),
      })),
    );
  },
  getPartyBossRankList(player, id) {
    const guild = guildOf(player);
    const beast = guildBeasts.find(each => each.id === id);
    if (guild && beast && beast === present(player)) goOn(player, guild, beast);
    if (guild && beast) player.client.onPartyBossRankList(id, rankText(player, guild, beast));
  },
  challengePartyBoss(player, id) {
    const reason = refusal(player, id);
    const ret = away(player) || (reason ? codeOf(reason) : 0);
    player.client.onChallengePartyBoss(ret);
    if (ret) return;
    player.props.partyBossCount--;
    did(player, 'guildBeast');
    fight(player, guildOf(player)!, present(player)!);
  },
  reqBuyPartyBossCount(player, count) {
    const { props, client } = player;
    const right = rowsOf('VipData').find(({ lv = 0 }) => lv === props.vipLevel)?.partyBossBuyCount ?? 0;
    const price = paramOf('PARTY_BOSS_BUY_COUNT')?.[props.partyBossBuyCount + 1];
    const isFull = props.partyBossCount >= paramOf('PARTY_BOSS_USER_CHALLEGE_NUM')!;
    const reason =
      props.partyBossBuyCount >= right || !price || count !== 1
        ? 'sys_buy_times_fail'
        : isFull
          ? 'party_boss_buy_count_not_enough'
          : !comesToday(player) && 'party_boss_not_opened';
    const ret = reason ? codeOf(reason) : pay(player, [money(price!.type, price!.number)]);
    if (!ret) {
      props.partyBossBuyCount++;
      props.partyBossCount++;
    }
    client.onBuyPartyBossCount(ret, props.partyBossBuyCount);
  },
});
