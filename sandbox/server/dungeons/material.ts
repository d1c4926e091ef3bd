import { materialSorts } from '../../content/dungeons/material';
import { mapOf } from '../../content/stages';
import { did } from '../actions';
import { type Goods, merged } from '../bag';
import { eachDay } from '../clock';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import { spoils } from '../rooms/Battle';
import { away, awayFor, enterMode } from '../rooms/modes';
import { codeOf, paramOf, rowOf, rowsOf } from '../tables';
import { sendUnclaimed } from '../unclaimed';
import { INGOT, money, pay, reward } from '../wallet';

type Player = Entity<'Player'>;

const ROOM = 'MaterialRoom';

const plots = keep('material', () => ({
  /** Number of today's fights and sweeps, by dungeon ID. */
  times: {} as Record<number, number>,
  /** Highest round won, by dungeon ID. */
  passed: {} as Record<number, number>,
}));
/** ID of the dungeon that gives an additional reward for the first victory. */
const HALO_DUNGEON = 2;
const halo = keep('halo', () => ({ goods: [] as Goods[] }));

function send(player: Player): void {
  const { times, passed } = plots(player);
  const list = rowsOf('MaterialData').map(({ id }) => ({
    dungeonId: id,
    times: times[id] ?? 0,
    passId: passed[id] ?? 0,
  }));
  player.client.onMaterialPlotInfo(list);
}

eachDay(player => {
  plots(player).times = {};
  send(player);
});
whenJoined(player => {
  send(player);
  // Mails the additional reward for a first victory if the player lost the connection before claiming it.
  const { goods } = halo(player);
  halo(player).goods = [];
  sendUnclaimed(player, '首通余赏', goods, '少侠走得匆忙，尚有一份赏赐未取，特此送上。');
});

/**
 * Returns the player's progress in a dungeon, and the price of the next fight or sweep. Returns undefined if the
 * dungeon is locked.
 */
function lookAt(player: Player, id: number) {
  const row = rowOf('MaterialData', id);
  const { times, passed } = plots(player);
  if (!row || player.props.level < (row.minLv ?? 0) || !isOpenFor(player, row.openfunctionId ?? 0)) return;
  const paid = (times[id] ?? 0) - row.challengeTimss;
  const more = rowsOf('VipData').find(({ lv }) => lv === player.props.vipLevel)?.materialSweepCount ?? 0;
  const round = row.datas.findLastIndex(({ powerNum = 0 }) => powerNum <= player.props.maxAbility) + 1;
  return {
    row,
    round,
    isSpent: paid >= more,
    price: paid < 0 ? 0 : (row.cleanConsume?.[paid] ?? 0),
    passed: passed[id] ?? 0,
  };
}

const hasCard = ({ props }: Player): boolean => props.monthCard_m > 0;

function yieldOf(player: Player, id: number, round: number, withCard = hasCard(player)): Goods[] {
  const { dropId, cardDropId } = rowOf('MaterialData', id)!.datas[round - 1] ?? {};
  return merged(dropsOf(withCard ? cardDropId : dropId, 1, player));
}

function use(player: Player, id: number): void {
  const { times } = plots(player);
  times[id] = (times[id] ?? 0) + 1;
  player.props.materialChallengeCount++;
  did(player, 'materialDungeon');
}

function fight(player: Player, id: number, round: number, price: number): void {
  const giveBack = () => price && reward(player, [money(INGOT, price)]);
  const { name, map, monsters, boss } = materialSorts[id - 1];
  const level = Math.min(player.props.level, 8 + 9 * round);
  // The rewards depend on the month card, which may expire during the fight.
  const hadCard = hasCard(player);
  enterMode(player, ROOM, {
    props: { materialId: id, roundId: round },
    name: `${name} · ${round}星`,
    map: mapOf(map),
    level,
    waves: [
      [monsters[0], monsters[0], monsters[1]],
      [monsters[1], monsters[0], monsters[1]],
    ],
    boss,
    // Long enough for each player, because the client doesn't show the remaining time.
    seconds: 300,
    won(room) {
      const { passed } = plots(player);
      const goods = yieldOf(player, id, round, hadCard || hasCard(player));
      if (id === HALO_DUNGEON && !passed[id]) halo(player).goods = goods;
      use(player, id);
      passed[id] = Math.max(passed[id] ?? 0, round);
      room.client.onPass(spoils(player, goods));
    },
    lost(room) {
      giveBack();
      room.client.onFail();
    },
    left: giveBack,
  });
}

answer('Player', {
  reqChallengeMaterialPlot(player, id) {
    const { client } = player;
    const state = lookAt(player, id);
    if (!state) return client.onChallengeMaterialPlot(codeOf('material_closed'), id);
    const { round, passed, price, isSpent } = state;
    const isSweep = round > 0 && round <= passed;
    const refuse = (ret: number) =>
      isSweep ? client.onSweepMaterialPlot(ret, id, []) : client.onChallengeMaterialPlot(ret, id);
    // When the player has no attempts left, the client shows a message itself. It only needs an answer if the player has
    // then agreed to pay for a fight.
    if (isSpent) return !isSweep && price ? refuse(codeOf('material_no_challenge_times')) : undefined;
    if (!round) return refuse(codeOf('material_no_challenge_times'));
    const ret = (isSweep ? awayFor(player, ROOM) : away(player)) || pay(player, [money(INGOT, price)]);
    if (ret) return refuse(ret);
    if (isSweep) {
      use(player, id);
      client.onSweepMaterialPlot(0, id, reward(player, yieldOf(player, id, round)));
    } else {
      client.onChallengeMaterialPlot(0, id);
      fight(player, id, round, price);
    }
  },
  /** Sweeps each dungeon that has a free attempt left. If there is none, sweeps each dungeon once for ingots. */
  reqAutoSweepMaterialPlot(player) {
    const open = rowsOf('MaterialData').flatMap(({ id }) => {
      const state = lookAt(player, id);
      return state?.passed && !state.isSpent ? [{ id, ...state }] : [];
    });
    const free = open.filter(
      ({ price, row }) => !price && (plots(player).times[row.id] ?? 0) < row.challengeTimss,
    );
    const swept = free.length ? free : open;
    if (!swept.length) return player.client.onCommonRet(codeOf('meterial_has_no_sweep'));
    const ret =
      awayFor(player, ROOM) ||
      pay(player, [
        money(
          INGOT,
          swept.reduce((sum, { price }) => sum + price, 0),
        ),
      ]);
    if (ret) return player.client.onCommonRet(ret);
    const goods = swept.flatMap(({ id, round, passed }) => {
      use(player, id);
      return yieldOf(player, id, Math.min(round, passed));
    });
    player.client.onAutoSweepMaterialPlot(
      swept.map(({ id }) => id),
      reward(player, merged(goods)),
    );
  },
  /** Gives the additional reward for a first victory. If the player pays ingots, the reward is doubled. */
  reqHaloDungeonAward(player, kind) {
    const { client } = player;
    const { goods } = halo(player);
    if (!goods.length) return client.onHaloDungeonAward(codeOf('material_closed'));
    const cost = money(paramOf('HALO_AWARD_COST_TYPE')!, paramOf('HALO_AWARD_COST_NUM')!);
    const ret = kind === 2 ? pay(player, [cost]) : 0;
    if (ret) return client.onHaloDungeonAward(ret);
    halo(player).goods = [];
    reward(player, kind === 2 ? goods.map(({ id, num }) => ({ id, num: 2 * num })) : goods);
    client.onHaloDungeonAward(0);
  },
});
