/*
 * Runs the rebirth system: a grade bought with cultivation points, and equipment slots that carry
 * random attributes. Experience is exchanged for cultivation points under a daily limit, and the
 * points are then spent on the next grade. A slot holds a worn piece, its current attributes and a
 * drawn set that has no effect until the player accepts it. Helpers check a request, pay and
 * change the state, and return 0 or an error code. The request handlers pass that code to the
 * client, and refresh the player's ability when something that counts towards it has changed.
 */
import type { Struct } from '#platform/core/remote/calls';
import { addAttributes, gainsOf, listOf, updateAbility } from '../attributes';
import { exchange, type Goods, NO_ITEM, type Stack, stackAt, swap } from '../bag';
import { eachDay } from '../clock';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import { addFinishedUpgrades, upgradeItem, withMarket } from '../shop/market';
import { codeOf, paramOf, rowOf, rowsOf } from '../tables';
import { money, pay, reward } from '../wallet';
import { onDebugAdvancement } from './debugAdvancement';
import { countSuits, pieceOf } from './suits';

type Player = Entity<'Player'>;
type Att = Pick<Struct<'RebirthAtt'>, 'attSlotId' | 'attId' | 'index' | 'lock'>;

const REBIRTH = 10_050;
const OF_FORMER_LIVES = 6;
const SLOTS = 8;
/**
 * Slot 1 takes equipment part 11, slot 2 takes part 12, and so on.
 */
const BEFORE_FIRST_PART = 10;
const WORN = 1;
const LEVEL_TOO_LOW = 509;

interface Slot {
  piece?: Pick<Stack, 'id' | 'extra'>;
  /**
   * Attributes that count for the player. They belong to the slot and not to the piece, so they
   * survive a change of equipment. The list is empty until a first draw is accepted.
   */
  atts: Att[];
  /** New random attributes, which the player can accept in place of the current ones. */
  drawn: Att[];
}
/** Slots for rebirth equipment, by slot number. Slots that have never held equipment are missing. */
const slots = keep('rebirth', (): Record<number, Slot> => ({}));

/** Returns the new attributes of a slot. Attributes that were locked after the draw stay the same, too. */
const offered = ({ atts, drawn }: Slot): Att[] =>
  drawn.map(
    att => atts.find(({ attSlotId, lock }) => lock && attSlotId === att.attSlotId) ?? { ...att, lock: false },
  );

const isOpen = (player: Player) => isOpenFor(player, REBIRTH);
const gradeRow = (grade: number) => rowOf('Reincarnate', grade);

function send(player: Player): void {
  // Object keys are strings, so the slot number is converted back for the client.
  const known = Object.entries(slots(player)).map(([id, slot]) => ({ slotId: Number(id), ...slot }));
  player.client.onLoadReincarnationInfos(
    known.flatMap(({ slotId, piece }) => (piece ? { slotId, ...piece } : [])),
    known.map(({ slotId, atts }) => ({ slotId, attSlots: atts })),
    known.map(slot => ({ slotId: slot.slotId, attSlots: offered(slot) })),
  );
  updateAbility(player);
}

countSuits([3], player =>
  Object.values(slots(player)).map(({ piece }) => ({ rebirthEquip: pieceOf(piece?.id) })),
);
whenJoined(send);
// The reset also drops exchanges that were bought but not used, because buying one only lowers
// `cultivateCount`.
eachDay(({ props }) => {
  props.cultivateCount = props.culBuyCount = 0;
});
// Fills slots 1 to 7, replacing what they held, and leaves slot 8 empty. Odd slots also get a
// pending draw, so both states can be tried.
onDebugAdvancement(player => {
  const pieces = rowsOf('ItemData').filter(row => row.subType === OF_FORMER_LIVES);
  for (let slot = 1; slot < SLOTS; slot++) {
    const own = pieces.filter(row => row.equipPart === slot + BEFORE_FIRST_PART);
    const atts = draw([]);
    slots(player)[slot] = {
      piece: { id: own[slot % 2].id, extra: '' },
      atts,
      drawn: slot % 2 ? draw(atts) : [],
    };
  }
  player.props.grade = Math.max(player.props.grade, 2);
  player.props.cultivationVal += 500;
  reward(player, [
    { id: pieces[0].id, num: 1 },
    { id: pieces[SLOTS - 1].id, num: 1 },
  ]);
  send(player);
});

// Grades

/** Upgrades the rebirth grade. Returns 0 or an error code. */
function toNextGrade({ props }: Player): number {
  // The cost and the required level stand in the row of the current grade, not in that of the next
  // one. All checks come before the first change, so a refusal leaves the player as they were.
  const { needLevel = 0, exp = 0 } = gradeRow(props.grade) ?? {};
  if (!gradeRow(props.grade + 1)) return codeOf('rebirth_grade_max');
  if (props.cultivationVal < exp) return codeOf('rebirth_no_cultivation');
  if (props.level < needLevel) return codeOf('sys_player_lv');
  props.cultivationVal -= exp;
  props.grade++;
  return 0;
}

function toCultivation({ props }: Player, count: number): number {
  const { useExp = 0, getVal = 0 } = gradeRow(props.grade) ?? {};
  const free = paramOf('REINC_CULTIVATION_CHANGE_COUNT') ?? 0;
  // With a limit of 10 and 8 exchanges used, a count of 2 passes and 3 is refused. The check for a
  // positive integer matters because a count of -1 would give experience back.
  if (!useExp || !Number.isInteger(count) || count < 1 || props.cultivateCount + count > free)
    return codeOf('rebirth_no_exc_num');
  if (props.exp < useExp * count) return codeOf('rebirth_no_exc_exp');
  props.exp -= useExp * count;
  props.cultivateCount += count;
  props.cultivationVal += getVal * count;
  return 0;
}

/** Lets the player exchange experience for cultivation points once more today, for money. */
function buyExchange(player: Player): number {
  const { moneyType, moneyNum } = paramOf('REINC_BUY_CULTIVATE_COST')!;
  const isLeft = player.props.culBuyCount < (paramOf('REINC_BUY_CULTIVATE_MAX_TIMES') ?? 0);
  const ret = isLeft ? pay(player, [money(moneyType, moneyNum)]) : codeOf('rebirth_no_buy_num');
  if (ret) return ret;
  player.props.culBuyCount++;
  // Lowering the used count makes room for one more exchange: at 10 of 10 it falls to 9. It can go
  // below zero if the player buys before exchanging, so code that reads it must accept negative
  // numbers.
  player.props.cultivateCount--;
  return 0;
}

// Slots and requests

const below = (limit: number) => Math.floor(Math.random() * limit);
/**
 * The list must not be empty, or the result is undefined despite its type.
 */
const anyOf = <T>(list: readonly T[]): T => list[below(list.length)];

/** Returns new random attributes. Locked attributes stay the same. */
function draw(atts: readonly Att[]): Att[] {
  return Array.from({ length: paramOf('REINC_ATTSLOT_NUM') ?? 0 }, (_, place) => {
    const known = atts.find(({ attSlotId }) => attSlotId === place + 1);
    // The copy keeps later changes to the current attribute's lock from reaching the draw.
    if (known?.lock) return { ...known };
    const { id, data = [] } = anyOf(rowsOf('ReincarnateEquipAttData'));
    // `index` counts from 1: with 5 rows of data, `below` gives 0 to 4 and the stored index is 1
    // to 5. Readers must subtract 1 again.
    return { attSlotId: place + 1, attId: id, index: 1 + below(data.length), lock: false };
  });
}

function drawFor(player: Player, slotId: number, buys: boolean): number {
  const slot = isOpen(player) ? slots(player)[slotId] : undefined;
  if (!slot?.piece) return codeOf('wear_equip');
  const { itemId, itemNum, marketId } = paramOf('REINC_CLEAR_COST')!;
  const material = { id: itemId, num: itemNum };
  const price = buys ? withMarket(player, material, marketId) : [material];
  // The surcharge is looked up by the number of locked attributes, so the entry at index 0 applies
  // when none is locked.
  const locks = paramOf('REINC_LOCK_COST')?.[slot.atts.filter(({ lock }) => lock).length];
  if (locks?.num) price.push(money(locks.moneyType, locks.num));
  const ret = pay(player, price);
  // The new draw replaces one that the player hasn't accepted. The current attributes stay
  // untouched.
  if (!ret) slot.drawn = draw(slot.atts);
  return ret;
}

function wear(player: Player, slotId: number, idx: number): number {
  const stack = stackAt(player, idx);
  const row = rowOf('ItemData', stack?.id);
  const fits = row?.subType === OF_FORMER_LIVES && row.equipPart === slotId + BEFORE_FIRST_PART;
  if (!isOpen(player) || !stack || !fits) return NO_ITEM;
  if (player.props.grade < (row.equipConditionGrade ?? 0)) return LEVEL_TOO_LOW;
  const known = slots(player);
  // The slot is created only after the checks, so a wrong slot number never gets into the stored
  // state.
  known[slotId] ??= { atts: [], drawn: [] };
  const former = known[slotId].piece;
  known[slotId].piece = { id: stack.id, extra: stack.extra };
  // The piece worn before goes to the bag place that the new one came from.
  swap(player, idx, former ? { ...former, num: 1 } : null);
  return 0;
}

addFinishedUpgrades(player =>
  Array.from({ length: SLOTS }, (_, place) => {
    // An empty slot gets ID 0 and therefore counts as unfinished, so its upgrade item is still
    // needed.
    const { id = 0 } = slots(player)[place + 1]?.piece ?? {};
    return [upgradeItem(OF_FORMER_LIVES), id > 0 && !rowOf('ItemUpgradeData', id)?.nextItemId];
  }),
);

function upgrade(player: Player, slotId: number, buys: boolean): number {
  const slot = isOpen(player) ? slots(player)[slotId] : undefined;
  const { nextItemId, cost } = rowOf('ItemUpgradeData', slot?.piece?.id) ?? {};
  if (!slot?.piece || !nextItemId) return codeOf('common_max_lv');
  // The grade must suit the piece that results from the upgrade, not just the present one.
  if (player.props.grade < (rowOf('ItemData', nextItemId)?.equipConditionGrade ?? 0)) return LEVEL_TOO_LOW;
  const price: Goods[] = [];
  if (cost?.item) {
    const material = { id: cost.item.id, num: cost.item.number };
    price.push(...(buys ? withMarket(player, material, cost.item.marketId) : [material]));
  }
  if (cost?.money) price.push(money(cost.money.id, cost.money.number));
  const ret = pay(player, price);
  if (!ret) slot.piece = { ...slot.piece, id: nextItemId };
  return ret;
}

/** Sends the equipment in a slot, or an error code. */
function tellPiece(player: Player, slotId: number, ret: number): void {
  const { piece } = slots(player)[slotId] ?? {};
  if (ret || !piece) player.client.onCommonRet(ret);
  else {
    player.client.onReincarnationEquipsChange(WORN, slotId, piece.id, piece.extra);
    updateAbility(player);
  }
}

answer('Player', {
  upGradeLv(player) {
    const ret = isOpen(player) ? toNextGrade(player) : NO_ITEM;
    // The grade has already risen here, so a step from 2 to 3 gives the reward of row 3, although
    // the cost came from row 2.
    const gains = ret ? [] : reward(player, gradeRow(player.props.grade)?.dropId);
    player.client.onUpGradeLv(ret, gains);
    if (!ret) updateAbility(player);
  },
  changeCultivation(player, count) {
    const ret = isOpen(player) ? toCultivation(player, count) : NO_ITEM;
    player.client.onChangeCultivation(ret, ret ? 0 : count);
  },
  buyCultivateCount: player =>
    player.client.onBuyCultivateCount(isOpen(player) ? buyExchange(player) : NO_ITEM),

  // The last argument is evaluated first, so `tellPiece` reads the slot after the change.
  useReincarnationEquip: (player, slotId, idx) => tellPiece(player, slotId, wear(player, slotId, idx)),
  upReincarnationEquip: (player, slotId, buys) => tellPiece(player, slotId, upgrade(player, slotId, !!buys)),
  reincarnationResolve(player, items) {
    const gains: Goods[] = [];
    for (const { idx, id, num } of items) {
      const row = rowOf('ItemData', id);
      const isThere = stackAt(player, idx)?.id === id && row?.subType === OF_FORMER_LIVES;
      // One item that doesn't match its bag place refuses the whole request. Nothing has been
      // taken by then, because goods only move in `exchange`.
      if (!isThere || !isOpen(player)) return player.client.onReincarnationResolve(NO_ITEM, []);
      gains.push(...dropsOf(row.decomposeDropId, num));
    }
    const ret = exchange(player, items, gains);
    player.client.onReincarnationResolve(ret, ret ? [] : gains.map(each => ({ ...each, idx: 0, extra: '' })));
  },

  reincarnationClear(player, slotId, buys) {
    const ret = drawFor(player, slotId, !!buys);
    player.client.onReincarnationClear(ret, slotId, buys, ret ? [] : slots(player)[slotId].drawn);
  },
  replaceSlotAtts(player, slotId) {
    const slot = slots(player)[slotId];
    const ret = slot?.drawn.length ? 0 : codeOf('rebirth_no_exc_clear_props');
    // Locks count as they stand now, not as they stood at the draw. Emptying `drawn` keeps the
    // same draw from being accepted twice.
    if (!ret) Object.assign(slot, { atts: offered(slot), drawn: [] });
    player.client.onReplaceSlotAtts(ret, slotId);
    if (!ret) updateAbility(player);
  },
  reincarnationLock(player, slotId, attSlotId, isLock) {
    const slot = slots(player)[slotId];
    const own = slot?.atts.find(att => att.attSlotId === attSlotId);
    const free = slot?.atts.filter(({ lock }) => !lock).length ?? 0;
    // At least one attribute must stay unlocked: with 4 attributes and 3 locks, `free` is 1 and
    // the fourth lock is refused. Unlocking isn't limited.
    const ret = !own || (isLock && free <= 1) ? codeOf('rebirth_can_not_lock_last_prop') : 0;
    if (own && !ret) own.lock = isLock;
    player.client.onReincarnationLock(ret, slotId, attSlotId, isLock);
    // A pending draw depends on the locks, so the client needs the offer again.
    if (!ret && slot.drawn.length) player.client.onReincarnationClear(0, slotId, 0, offered(slot));
  },
});

addAttributes(player => {
  // The grade's attributes count even while the system is closed to the player; those of the slots
  // don't.
  const ofGrade = listOf(gradeRow(player.props.grade)?.attId);
  if (!isOpen(player)) return ofGrade;
  const ofSlots = Object.values(slots(player)).flatMap(({ piece, atts }) => [
    ...(piece ? gainsOf(piece) : []),
    ...atts.map(({ attId, index }) => {
      const { attName = '', data = [] } = rowOf('ReincarnateEquipAttData', attId) ?? {};
      return { name: attName, value: data[index - 1]?.value ?? 0 };
    }),
  ]);
  return [...ofGrade, ...ofSlots];
});
