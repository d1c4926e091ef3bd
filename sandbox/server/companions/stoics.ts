/*
 * Keeps the stoic of a player, with its level, enchantments and strength, and answers the client's
 * requests to change them. Most requests first pass through awake, which yields the state only for
 * an activated stoic whose feature is open, then pay, change the kept state and report the result.
 * A refused request is answered as well, with a nonzero code. What the stoic gives to attributes,
 * team members and avatar buffs is computed from the same state on demand, so changes are followed
 * by updateAbility or renewFighters where these results depend on them.
 */
import { Feature } from '#data/features';
import { rollEnchantment } from '../../content/companions/stoics';
import { addAttributes, listOf, updateAbility } from '../attributes';
import { NO_ITEM } from '../bag';
import { eachDay } from '../clock';
import { answer, follow, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor, whenGiven } from '../functions';
import { describe, onSimulatedPlayer } from '../people';
import { addBuffs, addMemberProps, renewFighters } from '../rooms/Team';
import { addUselessCheck, withMarket } from '../shop/market';
import { codeOf, rowOf, rowsOf } from '../tables';
import { canPay, notEnough, pay } from '../wallet';
import { onDebugCompanions } from './debugCompanions';
import { feed, type Reach, type Track } from './growth';

type Player = Entity<'Player'>;

const ENCHANTING = 20_090;
/** Player level that unlocks the stoic. */
const OPEN_AT = rowOf('OpenFunctionData', Feature.STOICS)?.openLevel ?? 1;
/** ID of the only stoic that a player can own. */
const OWN = 1;

/**
 * buffId is the selected enchantment, or 0 if none was selected yet. The offers are rolled buff
 * IDs that wait for a selection and have no effect until then.
 */
interface Slot {
  buffId: number;
  offers: number[];
}

const stoics = keep('stoic', () => ({
  /** Level of the stoic; 0 until it is activated. */
  level: { lv: 0, exp: 0 } as Track,
  /** Temporary experience, which is lost at the end of the day. */
  tempExp: 0,
  image: 1,
  enchant: { lv: 1, exp: 0 } as Track,
  strength: { lv: 1, exp: 0 } as Track,
  slots: {} as Record<number, Slot>,
}));
type Stoic = ReturnType<typeof stoics>;

// An item counts as useless here once the track that consumes it is at its last row. Enchanting is
// not tested, because enchant still takes its item at the last enchantment level.
addUselessCheck((player, itemId) => {
  const { level, strength } = stoics(player);
  const isLast = (table: 'ArmorLvData' | 'ArmorEnhancementData', { lv }: Track) =>
    rowOf(table, lv)?.consumeItem === itemId && !rowOf(table, lv + 1);
  return isLast('ArmorLvData', level) || isLast('ArmorEnhancementData', strength);
});

/**
 * This and the next two functions return the field names of the client's messages. They are used
 * alone in answers and merged in send, so a renamed field affects both.
 */
const levelStateOf = ({ level, tempExp }: Stoic) => ({
  stoicId: OWN,
  stoicLv: level.lv,
  exp: level.exp,
  tempExp,
});
const enchantStateOf = ({ enchant }: Stoic) => ({ stoicId: OWN, fmlv: enchant.lv, fmexp: enchant.exp });
const strengthStateOf = ({ strength }: Stoic) => ({
  stoicId: OWN,
  fmelv: strength.lv,
  fmeexp: strength.exp,
});

/**
 * Sends the complete state, even before activation, when the level is 0. It also updates the
 * ability, so callers that change several values at once need no further call.
 */
function send(player: Player): void {
  const stoic = stoics(player);
  const slots = Object.entries(stoic.slots).map(([slotId, { buffId, offers }]) => ({
    slotId: Number(slotId),
    buffId,
    tempBuffList: offers,
  }));
  player.client.onLoadStoicInfo([
    {
      ...levelStateOf(stoic),
      ...enchantStateOf(stoic),
      ...strengthStateOf(stoic),
      imgId: stoic.image,
      slots,
    },
  ]);
  updateAbility(player);
}

/** Activates the stoic when its feature is unlocked, and selects it for fights. */
function wake(player: Player): void {
  const { level } = stoics(player);
  // The level test makes repeated calls harmless: wake is hooked to several events and must not
  // reset a stoic that has already been upgraded.
  if (level.lv || !isOpenFor(player, Feature.STOICS)) return;
  level.lv = 1;
  player.props.upStoicId = player.props.battleStoicId = OWN;
  send(player);
}

whenJoined(send);
whenJoined(wake);
follow('level', wake);
whenGiven(Feature.STOICS, wake);
onDebugCompanions(player => {
  const stoic = stoics(player);
  stoic.level = { lv: 18, exp: 120 };
  stoic.tempExp = 80;
  stoic.image = 16;
  stoic.enchant = { lv: 10, exp: 60 };
  stoic.strength = { lv: 8, exp: 30 };
  stoic.slots = {
    1: { buffId: 5405, offers: [5412, 5426, 5433, 5441, 5406] },
    2: { buffId: 5416, offers: [] },
    3: { buffId: 5424, offers: [] },
    4: { buffId: 5433, offers: [] },
  };
  player.props.upStoicId = player.props.battleStoicId = OWN;
  send(player);
});

eachDay(player => {
  const stoic = stoics(player);
  // Temporary experience counts for attributes, so its loss needs a send. Without any, nothing
  // changed and the message is spared.
  if (!stoic.tempExp) return;
  stoic.tempExp = 0;
  send(player);
});

/**
 * Gives the state if the request may proceed, otherwise undefined, which callers treat as a
 * refusal. With ENCHANTING as funcId, the level test still demands an activated stoic.
 */
const awake = (player: Player, id: number, funcId: number = Feature.STOICS): Stoic | undefined =>
  id === OWN && isOpenFor(player, funcId) && stoics(player).level.lv ? stoics(player) : undefined;

/** Upgrades the stoic, but only up to the next level. The new level can start with temporary experience. */
function upgrade(player: Player, id: number, reach: Reach): void {
  const stoic = awake(player, id);
  const levelAt = (lv: number) => rowOf('ArmorLvData', lv);
  // A copy in which temporary experience counts towards the next level. The kept level is replaced
  // only after feed succeeds, so a refusal leaves no temporary experience mixed into it.
  const track = stoic && { ...stoic.level, exp: stoic.level.exp + stoic.tempExp };
  const ret = track ? feed(player, track, levelAt, reach) : notEnough();
  if (track && !ret) {
    const { exp = 0, temporaryExpRate = 0 } = levelAt(track.lv) ?? {};
    // Without a new level, the temporary part is taken out again. With exp 30 and tempExp 36, feed
    // starts at 66; if it adds 10, 76 - 36 leaves exp 40, and tempExp stays 36. With a new level,
    // tempExp becomes a share of that level's exp: 100 at a rate of 0.25 gives 25. The last level
    // gets 0, as there is nothing left to reach.
    if (track.lv === stoic.level.lv) track.exp -= stoic.tempExp;
    else stoic.tempExp = levelAt(track.lv + 1) ? Math.floor(exp * temporaryExpRate) : 0;
    stoic.level = track;
  }
  player.client.onStoicLvUp(ret, levelStateOf(stoics(player)), 0, 0, 0);
  if (ret) return;
  updateAbility(player);
  renewFighters(player);
}

// Enchantments and requests

const slotsOf = (lv: number) => rowOf('ArmorLvData', lv)?.enchantmentCell ?? 0;

/**
 * Rolls several random enchantments for a slot. The player can then select one of them. Returns their buff IDs, or an
 * empty list if the request is refused.
 */
function enchant(player: Player, id: number, slotId: number, times: number, buys: boolean): number[] {
  const stoic = awake(player, id, ENCHANTING);
  const row = rowOf('ArmorEnchantData', stoic?.enchant.lv);
  // The level of the stoic decides how many slots are open, so valid slot IDs run from 1 to that
  // number. This also keeps unknown IDs from creating entries in slots.
  if (!stoic || !row || slotId < 1 || slotId > slotsOf(stoic.level.lv)) return [];
  const food = { id: row.consumeItem ?? 0, num: times * (row.consumeNumber ?? 0) };
  const price = buys ? withMarket(player, food, row.itemMarketId) : [food];
  // Has to come before gain and the new offers, so that an unpaid request changes neither
  // experience nor slot.
  if (!canPay(player, price) || pay(player, price)) return [];
  gain(stoic.enchant, times * (row.addExp ?? 0));
  // The row was read before gain, so a level reached by this request does not affect the star of
  // its own rolls.
  const offers = Array.from({ length: times }, () => rollEnchantment(Math.random, row.star ?? 0));
  // New offers replace unselected ones, while the selected enchantment stays in effect until the
  // player selects another.
  stoic.slots[slotId] = { buffId: stoic.slots[slotId]?.buffId ?? 0, offers };
  return offers;
}

/**
 * Adds experience and raises as many levels as it covers. If level 1 needs 60 and level 2 needs
 * 100, a track at level 1 with 50 that gains 80 has 130, pays 60 and stops at level 2 with 70.
 */
function gain(track: Track, exp: number): void {
  track.exp += exp;
  for (;;) {
    const need = rowOf('ArmorEnchantData', track.lv)?.exp ?? 0;
    // The last level holds no experience. Together with the test for a missing need below, this
    // ends the loop there.
    if (!rowOf('ArmorEnchantData', track.lv + 1)) track.exp = 0;
    if (!need || track.exp < need) return;
    track.exp -= need;
    track.lv++;
  }
}

function harden(player: Player, id: number, reach: Reach): void {
  const stoic = awake(player, id, ENCHANTING);
  // The row of the current enchantment level decides whether strengthening is open, in addition to
  // the enchanting feature.
  const isOpen = !!stoic && !!rowOf('ArmorEnchantData', stoic.enchant.lv)?.openFunc;
  const levelAt = (lv: number) => {
    const row = rowOf('ArmorEnhancementData', lv);
    // feed is shared with the stoic's level and gets the experience per step as addExp, so this
    // table's upgradeExp is passed under that name. A missing row stays undefined.
    return row && { ...row, addExp: row.upgradeExp };
  };
  // Unlike in upgrade, feed works directly on the kept track, because no temporary experience has
  // to be merged.
  const ret = isOpen ? feed(player, stoic.strength, levelAt, reach) : notEnough();
  player.client.onStoicFmeLvUp(ret, strengthStateOf(stoics(player)), 0, 0, 0);
  if (!ret) updateAbility(player);
}

answer('Player', {
  stoicLvUp: (player, id, autoBuy) => upgrade(player, id, { most: 1, buys: !!autoBuy }),
  stoicLvUpAll: (player, id, autoBuy) => upgrade(player, id, { buys: !!autoBuy }),
  stoicFmLvUp(player, id, autoBuy, slotId) {
    const [offer] = enchant(player, id, slotId, 1, !!autoBuy);
    const state = enchantStateOf(stoics(player));
    player.client.onStoicFmLvUp(offer ? 0 : notEnough(), state, 0, 0, 0, slotId, offer ?? 0);
  },
  stoicFmLvUp5(player, id, autoBuy, slotId) {
    const offers = enchant(player, id, slotId, 5, !!autoBuy);
    const state = enchantStateOf(stoics(player));
    player.client.onStoicFmLvUp5(offers.length ? 0 : notEnough(), state, 0, 0, 0, slotId, offers);
  },
  stoicSelectFmSlot(player, id, slotId, index) {
    const slot = awake(player, id, ENCHANTING)?.slots[slotId];
    // index counts from 1. An index outside the offers, or a slot without offers, gives 0 and thus
    // a refusal.
    const buffId = slot?.offers[index - 1] ?? 0;
    // Clearing the offers means that one roll allows one selection; the rejected offers are gone.
    if (slot && buffId) Object.assign(slot, { buffId, offers: [] });
    player.client.onStoicSelectFmSlot(buffId ? 0 : NO_ITEM, id, slotId, index, buffId);
    if (buffId) renewFighters(player);
  },
  stoicFmeLvUp: (player, id, autoBuy) => harden(player, id, { most: 1, buys: !!autoBuy }),
  stoicFmeLvUpAll: (player, id, autoBuy) => harden(player, id, { buys: !!autoBuy }),
  reqBattleStoic(player, id) {
    const ret = awake(player, id) ? 0 : NO_ITEM;
    if (!ret) player.props.upStoicId = player.props.battleStoicId = id;
    player.client.onBattleStoic(ret, id);
  },
  changeStoicImage(player, id, imgId) {
    const stoic = awake(player, id);
    // Images are numbered like levels: at level 6, images 1 to 6 are accepted and 7 is refused.
    const ret = stoic && imgId >= 1 && imgId <= stoic.level.lv ? 0 : codeOf('stoic_level_unenough');
    if (!ret) stoic!.image = imgId;
    player.client.onChangeStoicImage(ret, id, imgId);
  },
});

addMemberProps('Stoic', player => {
  // Spreading 0 adds no property, so btLevel is absent before activation.
  const { lv } = stoics(player).level;
  return { ...(lv && { btLevel: lv }), ...(player.stoicImage && { btImgId: player.stoicImage }) };
});
/** The level of an enchantment is the number of slots that contain it. */
addBuffs('Avatar', player => {
  // Slots without a selection are dropped. Slots with 5405, 5405 and 5416 give the pairs [5405, 2]
  // and [5416, 1].
  const ids = Object.values(stoics(player).slots).flatMap(({ buffId }) => buffId || []);
  return [...new Set(ids)].map(id => [id, ids.filter(each => each === id).length] as const);
});

/** Returns the level of the stoic; 0 until it is activated. */
export const stoicLevel = (player: Player, id: number): number => (id === OWN ? stoics(player).level.lv : 0);

// Simulated players, profiles and attributes

onSimulatedPlayer((person, chance) => {
  const { level } = person.props;
  if (level < OPEN_AT) return;
  const stoic = stoics(person);
  // Ten levels above OPEN_AT give stoic level ceil(11 / 2) = 6 and enchantment level 1 + floor(10
  // / 4) = 3. Both are capped by the length of their tables.
  stoic.level.lv = Math.min(rowsOf('ArmorLvData').length, Math.ceil((level - OPEN_AT + 1) / 2));
  stoic.image = 1 + Math.floor(chance.range(0, stoic.level.lv));
  stoic.enchant.lv = Math.min(rowsOf('ArmorEnchantData').length, 1 + Math.floor((level - OPEN_AT) / 4));
  person.props.upStoicId = person.props.battleStoicId = OWN;
});
describe(person => {
  const { level, image, enchant: track } = stoics(person);
  const id = person.props.battleStoicId;
  return id ? { stoic: { id, imgId: image, lv: level.lv, fmlv: track.lv } } : {};
});

addAttributes(player => {
  const { level, tempExp, strength } = stoics(player);
  if (!level.lv || !isOpenFor(player, Feature.STOICS)) return [];
  // Gives the share of baseAttId earned by progress within a level: 50 experience with a base of
  // 100 gives half. A missing or zero base gives nothing, which avoids a division by zero.
  const within = (row: { base?: number; baseAttId?: number } | undefined, exp: number) =>
    row?.base ? listOf(row.baseAttId, exp / row.base) : [];
  const row = rowOf('ArmorLvData', level.lv);
  const own = [...listOf(row?.addAttId), ...within(row, level.exp + tempExp)];
  // Strength starts at level 1, so without this test its attributes would count before enchanting
  // is open.
  if (!isOpenFor(player, ENCHANTING)) return own;
  const hardness = rowOf('ArmorEnhancementData', strength.lv);
  return [...own, ...listOf(hardness?.upgradeAttId), ...within(hardness, strength.exp)];
});
