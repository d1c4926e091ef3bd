/*
 * Checks that the hero attributes a client holds after live upgrades equal those it gets from a
 * fresh login, so that an update which the server fails to send shows up as a difference. The
 * table of features says which items each one needs and which requests raise it. The main test
 * hands out all these items, then runs its steps one after another on the same player. After each
 * step it takes a snapshot, reconnects and compares the snapshot with a second one. Each step
 * builds on the state that earlier steps left behind, so their order matters.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { Config } from '#data/Config';
import '#player/bag/BagItems';
import { Player } from '#player/Player';
import '#player/PlayerLevel';
import { powerOf } from '../content/attributes';
import { give } from './bag';
import { joinListeners } from './core/area';
import { Fight } from './core/fight.testing';
import './core/growing.testing';
import { setFunction } from './functions';
import { rowOf } from './tables';

/** Types of equipment, runes and jewellery, which can't be stacked. */
const SINGLE = [3, 4, 6];

/**
 * Describes how to exercise one feature. The test calls `grow` twice on the same player, so it
 * must also cope with slots that are already filled and levels that are already raised. It is
 * called without its object, so it can't use `this`.
 */
interface Feature {
  /** Prefix of the keys under which the client stores the feature's attributes. */
  readonly keys: string;
  /** IDs in `OpenFunctionData` that must be unlocked for the feature. */
  readonly functions: readonly number[];
  /** IDs of the items that the feature uses up. */
  readonly goods: readonly number[];
  /** Sends requests for all kinds of upgrades in this feature. */
  grow(hall: Player['hall']): void;
}

/** All features that increase the attributes of heroes. */
const features: Readonly<Record<string, Feature>> = {
  equipment: {
    keys: 'HeroE_',
    functions: [40_010, 40_020, 40_030, 40_060],
    goods: [101, 102, 103, 115],
    grow(hall) {
      const { _items, _heroEquips } = Player.in!;
      // Only fills empty slots, because better equipment is put on later.
      for (const { idx, equipPart } of _items!.getItemsBySubType(3))
        if (!_heroEquips!.getHeroEquipBySlotId(equipPart)) hall.useEquip(equipPart, idx);
      hall.intensifyEquipsAll();
      hall.upGemEquipsAll();
      hall.castingEquipsAll();
      hall.reqLevelUpGemAll();
    },
  },
  meridian: {
    keys: 'HeroVein_jm_',
    functions: [20_030],
    goods: [4131],
    grow(hall) {
      for (let level = 0; level < 12; level++) hall.reqUpVeinLv(0);
    },
  },
  godArms: {
    keys: 'GodE_',
    functions: [10_120],
    goods: [3001, 3001, 3001, 3002, 4141, 4142, 4143],
    grow(hall) {
      for (const { idx, equipPart } of Player.in!._items!.getItemsBySubType(5)) hall.useEquip(equipPart, idx);
      for (const slot of [1, 2]) {
        hall.upHeroEquip(slot, false, false);
        hall.equipClear(slot);
        for (let times = 0; times < 5; times++) hall.attUpClear(slot, 0);
      }
      // Uses up items of the same subtype that the first loop puts on, so the loop that equips
      // them has to come first. This is why one of the goods is listed three times: each listing
      // is handed out separately.
      for (const { idx, id, equipPart } of Player.in!._items!.getItemsBySubType(5))
        hall.godUpGrade(equipPart, [{ idx, id, num: 1, extra: '' }]);
    },
  },
  diamonds: {
    keys: 'dia_',
    functions: [10_140],
    goods: [2043, 2044, 2301, 2302, 3801],
    grow(hall) {
      // Raises the plan to at least 5 but never lowers it, so a second pass keeps any progress.
      // The `plans` feature comes later in the table and therefore finds 5 or more here, not its
      // own minimum of 2.
      server().props.planId = Math.max(5, server().props.planId);
      // Skips the first two slots, because they contain god equipment.
      for (const { idx, equipPart } of Player.in!._items!.getItemsBySubType(4))
        if (equipPart > 2) hall.useEquip(equipPart, idx);
      for (const { idx, equipPart } of Player.in!._items!.getItemsByQualityAndLevel(-1, -1))
        hall.mountEquip(equipPart, idx);
      hall.activeSuitAtt(1, 2);
      hall.composeEquip(11, 1);
      hall.resolvedEquips(
        Player.in!._items!.getItemsBySubType(50).map(({ idx, id }) => ({ idx, id, num: 1, extra: '' })),
      );
    },
  },
  pets: {
    keys: 'PetC_',
    functions: [10_020],
    goods: [104, 105, 511, 513],
    grow(hall) {
      for (const id of [1, 3]) {
        hall.petActive(id);
        hall.petLvUp(id, 0);
        hall.petStarUpAll(id);
      }
    },
  },
  peris: {
    keys: 'PeriC_',
    functions: [10_070, 20_100],
    goods: [107, 108, 131, 521],
    grow(hall) {
      hall.periActive(1);
      hall.periLvUp(1, 0);
      hall.periJjLvUpAll(1);
      hall.reqPeriStarLvUpAll(1);
    },
  },
  soldiers: {
    keys: 'Sd_',
    functions: [10_060, 20_070],
    goods: [141, 142, 143, 144, 501, 503],
    grow(hall) {
      for (const id of [1, 3]) {
        hall.soldierActive(id);
        hall.soldierStarLvUpAll(id);
      }
      hall.soldierLvUpAll(0);
      hall.soldierGgLvUp(0);
    },
  },
  exteriors: {
    keys: 'Soldier_',
    functions: [],
    goods: [585],
    grow(hall) {
      hall.reqActiveSoldierFashion(3, 31);
      hall.reqLevelUpSoldierFashion(3, 31);
      hall.reqGradeUpSoldierFashionAll(3, 31);
    },
  },
  stoics: {
    keys: 'Stc_',
    functions: [10_080, 20_090],
    goods: [151, 152, 153],
    grow(hall) {
      for (let level = 1; level < 7; level++) hall.stoicLvUpAll(1, 0);
      hall.stoicLvUp(1, 0);
      for (let times = 0; times < 8; times++) hall.stoicFmLvUp5(1, 0, 1);
      hall.stoicFmeLvUpAll(1, 0);
    },
  },
  fetters: {
    keys: 'Fet_',
    functions: [1993],
    goods: [156, 157, 158, 514],
    grow(hall) {
      // The `pets` feature only activates 1 and 3, so this one is activated here, before the
      // requests for chains.
      hall.petActive(4);
      for (const id of [1, 6]) {
        hall.reqActiveChain(id);
        for (let level = 1; level < 9; level++) hall.reqLvUpChain(id);
        hall.reqGradeUpChain(id, 23);
        hall.reqStarUpChain(id);
        hall.reqBreakChain(id);
      }
    },
  },
  avatars: {
    keys: 'Ava_',
    functions: [81_000],
    goods: [171, 563, 562],
    grow(hall) {
      hall.avatarUpGradeAll(0);
      // Each pair holds an ID and the type that must be sent with it.
      for (const [id, type] of [
        [101, 1],
        [208, 2],
      ]) {
        hall.reqActiveFashion(id, type);
        hall.reqLvUpFashion(id, type);
        hall.reqUpBattleFashion(id, type);
      }
    },
  },
  spirits: {
    keys: 'Spir_',
    functions: [90_100, 90_110, 90_120],
    goods: [172, 173, 7211, 7221, 7222, 591],
    grow(hall) {
      for (const { idx, equipPart, subType } of Player.in!._items!.getItemsByType(3)) {
        // Type 3 also covers other equipment, which the subtype check leaves out. Slots are
        // numbered from 1 while `equipPart` starts higher: 75 becomes slot 1.
        if (subType === 51) hall.useSpiritEquip(equipPart - 74, idx);
      }
      for (const slotId of [1, 2]) {
        for (let level = 0; level < 3; level++) hall.upSpiritEquipSlot(slotId);
        hall.reqLvUpSoul(slotId);
      }
      hall.reqActiveSpiritFashion(1, 401);
      hall.reqLvUpSpiritFashion(1, 401);
    },
  },
  soulSeals: {
    keys: 'soul_slot_',
    functions: [],
    goods: [7303, 7304, 7311, 7321, 7322],
    grow(hall) {
      const seals = Player.in!._items!.getItemsBySubType(64);
      // Puts on all seals with one request. Subtracting 80 turns an `equipPart` of 81 into slot 1.
      hall.reqSoulEquipOnce(seals.map(({ equipPart, idx }) => ({ slotId: equipPart - 80, idx })));
      for (const slotId of [1, 2]) {
        hall.reqSoulIntensify(slotId);
        hall.reqSoulRaise(slotId);
      }
    },
  },
  talismans: {
    keys: 'Talis_',
    functions: [30_010, 30_060],
    goods: [3304, 3313, 3321, 7401, 7402],
    grow(hall) {
      // Only fills empty slots, so that suits stay complete. The client keeps the bonus of a suit until the next login,
      // even if the suit is no longer complete.
      const slots = Player.in!._talismanController!.viewGetSlotList();
      // Pairs the items with the slots by position. The list of slots counts from 0 but the
      // request counts from 1, so the first item is checked against `slots[0]` and sent for slot
      // 1. If there are more items than slots, `slots[place]` is undefined and the item is
      // skipped.
      for (const [place, { idx }] of Player.in!._items!.getItemsBySubType(7).entries())
        if (slots[place]?.isEmpty) hall.useTalismanEquip(place + 1, idx);
      for (const slotId of [1, 2]) {
        for (let level = 0; level < 4; level++) hall.talismanUpLv(slotId, 0);
        for (let step = 0; step < 5; step++) hall.soulUpLv(slotId, 0);
      }
    },
  },
  warSpirits: {
    keys: 'WarSpi_',
    functions: [10_130],
    goods: [7301, 7302, 7305],
    grow(hall) {
      hall.reqActiveWarSpirit(1);
      for (let level = 1; level < 9; level++) hall.reqLvUpWarSpirit(1);
      hall.reqActiveExterior(1, 501);
      hall.reqLvUpExterior(1, 501);
      hall.reqUpBattleExterior(1, 501);
    },
  },
  promotions: {
    keys: 'Prm_',
    // Awakening (10_051) must be first. Locking it updates all attributes, which would hide missing updates for
    // features that were locked earlier.
    functions: [10_051, 10_061, 10_021],
    goods: [3901, 3906, 431, 436, 3941, 3942, 3401, 3402, 3451],
    grow(hall) {
      for (const id of [1, 6]) {
        // Sends eight requests for the bulk upgrade, then a single upgrade, so that both kinds of
        // request are covered.
        for (let level = 1; level < 9; level++) hall.modeUpGradeAll(id, 0);
        hall.modeUpGrade(id, 0);
        hall.modeEatElixir(id, 2);
        hall.modeAwakenUp(id, 0);
        // The skill's ID is derived from the mode's ID: mode 1 gives 11, and mode 6 gives 61.
        hall.modeSkillUp(id, 10 * id + 1);
      }
      // The cast allows access to `isPromoteEquip`, which separates this equipment from the other
      // items of type 3, such as those of the spirits. An `equipPart` of 31 becomes slot 1.
      for (const { idx, equipPart, isPromoteEquip } of Player.in!._items!.getItemsByType(3) as any[]) {
        if (isPromoteEquip) hall.useModesEquip(equipPart - 30, idx);
      }
    },
  },
  rebirth: {
    keys: 'RebC_',
    functions: [10_050],
    goods: [3101, 3102, 3111, 4121, 4122],
    grow(hall) {
      // Sets the value directly on the server, so the second pass starts with the full amount
      // again.
      server().props.cultivationVal = 1000;
      hall.upGradeLv();
      for (const { idx, equipPart } of Player.in!._items!.getItemsBySubType(6))
        hall.useReincarnationEquip(equipPart - 10, idx);
      hall.upReincarnationEquip(1, 0);
      for (const slot of [1, 2]) {
        hall.reincarnationClear(slot, 0);
        hall.replaceSlotAtts(slot);
        hall.reincarnationLock(slot, 1, true);
        // Repeats the earlier request, but now after the lock was requested, so that the slot is
        // also cleared in that state.
        hall.reincarnationClear(slot, 0);
      }
    },
  },
  runes: {
    keys: 'Rn_',
    functions: [30_070],
    goods: [3701, 3701, 3701, 3702, 3712, 3723],
    grow(hall) {
      hall.reqInleyRuen(3, 1, 3701);
      hall.reqLevelUpRuen(3, 1);
      hall.reqAutoInleyRuen(1);
      hall.reqAutoLevelUpRuen(1);
    },
  },
  talents: {
    keys: 'Tat_',
    functions: [1001],
    goods: [4111],
    grow(hall) {
      for (const id of [11, 15, 21, 41]) hall.reqAvatarGiftLvUp(id);
    },
  },
  titles: {
    keys: 'Tit_',
    functions: [20_060],
    goods: [551, 556],
    grow(hall) {
      for (const id of [1, 6]) hall.activateTitle(id);
      hall.useTitle(6);
    },
  },
  posters: {
    keys: 'Pst_',
    functions: [10_012],
    goods: [4211],
    grow(hall) {
      for (const id of [1, 2, 3, 4]) hall.reqActiveFragment(1, id);
    },
  },
  rewardBox: {
    keys: 'reward_box_',
    functions: [1002],
    goods: [4201, 4201, 4201, 4202],
    grow(hall) {
      for (const id of [1, 1, 2]) hall.reqLevelUpRewardBox(id);
    },
  },
  suits: {
    keys: 'Suit_',
    functions: [],
    goods: [2002, 2003, 2004, 2005, 2006, 2007, 2008],
    // Does nothing: the upgrades of the other features already complete the suits.
    grow() {},
  },
  yinYang: {
    keys: 'Yya_',
    functions: [10_011],
    goods: [4101, 4102],
    grow(hall) {
      for (const id of [1, 1, 4]) hall.upYinYangLv(id, 0);
    },
  },
  plans: {
    keys: 'Plan_Id_',
    functions: [90_081],
    goods: [291],
    grow(hall) {
      const { props } = server();
      // Keeps a higher plan. After `diamonds` has run, the value is at least 5, so the minimum of
      // 2 only matters if this feature runs alone.
      props.planId = Math.max(2, props.planId);
      hall.passPlanB(props.planId);
    },
  },
  achievements: {
    keys: 'Achie_Lv_',
    functions: [90_080],
    goods: [],
    grow(hall) {
      for (const step of [0, 1, 2, 3]) hall.receiveAchievementTaskAward(200 + step);
    },
  },
  prestige: {
    keys: 'Prest_',
    functions: [30_050],
    goods: [],
    grow(hall) {
      // Adds to the value instead of setting it, so each pass brings another 100 for the upgrade
      // that follows.
      server().props.prestigeValue += 100;
      hall.upgradePerstigeLevel();
    },
  },
  house: {
    keys: 'Marry_',
    functions: [64_035],
    goods: [331],
    grow(hall) {
      const { props } = server();
      // Puts the level back to 3 on each pass, but leaves a grade above 1 as it is.
      Object.assign(props, { buildLevel: 3, buildGrade: Math.max(1, props.buildGrade) });
      for (let times = 0; times < 12; times++) hall.buildUpGrade(false);
    },
  },
};
/**
 * Keeps the order of the table, which decides both the order of upgrades and the order in which
 * functions are locked.
 */
const all = Object.values(features);

let fight: Fight;
/**
 * Looks the player up on each call, because `fight` is replaced before each test and the player
 * logs in again during the test.
 */
const server = () => fight.world.players[0];

/** Returns the values of the hero's attributes on the client, by attribute and source. */
function given(): Record<string, number> {
  const { props } = Player.in!.props as unknown as { props: Map<string, { slots: Map<string, number> }> };
  // Joins the attribute's name and the source's key with a space. The search for features without
  // attributes relies on this format.
  const slots = Array.from(props, ([name, attribute]) =>
    Array.from(attribute.slots ?? [], ([key, value]) => [`${name} ${key}`, Config.yihuo(value)] as const),
  );
  // Sorting doesn't affect the comparison, but keeps the entries in a stable order when a failure
  // is printed.
  return Object.fromEntries(slots.flat().sort());
}

beforeEach(async () => {
  fight = await Fight.start();
  // The main test starts upgrading without unlocking functions itself, so this level must be high
  // enough to unlock what the upgrades need.
  server().props.level = 60;
  await fight.play(0.1);
});
afterEach(() => {
  // Ends the fight before checking for faults, because a failed check would otherwise skip the
  // cleanup.
  fight.end();
  expect(fight.faults).toEqual([]);
});

// In floating point, 0.1 + 0.2 is 0.30000000000000004, yet `toBe` demands exactly equal results.
// `powerOf` must therefore add up the shares of an attribute first and not let the tiny difference
// through.
test('adds up attributes from several sources', () => {
  const shares = (...values: number[]) => values.map(value => ({ name: 'damageIncreaseRate', value }));
  expect(powerOf(shares(0.1, 0.2))).toBe(powerOf(shares(0.3)));
});

test('shows the same attributes of the hero after upgrades as after a new login', async () => {
  const setAll = (state: number) => {
    for (const id of all.flatMap(({ functions }) => functions)) setFunction(server(), id, state);
  };
  server().props.gold = 1e9;
  give(
    server(),
    all.flatMap(({ goods }) =>
      goods.map(id => ({ id, num: SINGLE.includes(rowOf('ItemData', id)!.type) ? 1 : 999 })),
    ),
  );
  // The `grow` methods look for items in the client's bag, so the client needs time to receive
  // them.
  await fight.play(0.1);
  const steps: Record<string, () => void> = {
    upgrades() {
      for (const { grow } of all) grow(Player.in!.hall);
    },
    'further upgrades': () => {
      for (const { grow } of all) grow(Player.in!.hall);
    },
    'repeated loads': () => {
      // Runs the listeners for joining again while the player is already in the world. Attributes
      // must not be counted twice as a result.
      for (const { visit } of joinListeners) visit(server());
    },
    'closed functions': () => setAll(0),
    'open functions': () => setAll(1),
  };
  for (const [name, step] of Object.entries(steps)) {
    step();
    await fight.play(0.3);
    // Must be read before the disconnection, because the new login replaces the values that the
    // step produced.
    const found = given();
    expect(Player.in!.clientAbility, `the server's count after ${name}`).toBe(server().props.ability);
    fight.disconnect();
    await fight.connect();
    await fight.play(0.1);
    expect(found, `after ${name}`).toEqual(given());
    // Lists features that gave no attribute at all, since equal snapshots would prove nothing
    // about them. The leading space ties the prefix to the start of the source's key, so `Sd_`
    // matches `attack Sd_1` but not `attack X_Sd_1`.
    const without = all.filter(({ keys }) => !Object.keys(found).some(key => key.includes(` ${keys}`)));
    // Locked functions may take their attributes away, so gaps are accepted after that step.
    if (name !== 'closed functions') expect(without, `after ${name}`).toEqual([]);
  }
});
