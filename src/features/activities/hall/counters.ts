/*
 * Builds the counter texts that activities show, as markup. A caller picks a function from the
 * exported table by `funcId` and runs it when it needs the text. The functions keep no state: they
 * read the player's data, the controllers and the system parameters on each call. Where the
 * player's data is missing, its counts are taken as 0.
 */
import { ColorUtils, enoughColor } from '#data/ColorUtils';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { Item } from '#data/items';
import { VipRight } from '#data/VipRight';
import { Msg } from '#framework/messages/Msg';
import { use } from '#platform/core/classes';
import { BagItems } from '#player/bag/BagItems';
import { Player } from '#player/Player';
import { VipManager } from '#player/vip/VipManager';
import { vipAddition } from '#player/vip/vipAddition';
import { colored } from '#ui/common/texts';

const QUIET = '#86310C';
/** Item that pays for fights against scramble bosses. */
const TOKEN = 251;
const SOUL_TOWERS = 62_083;
const SOUL_POWER_MSG = 118_035;

const progress = (held: number, needed = 0) => ColorUtils.getProgressText(held, needed);

/**
 * The colour depends on `count` alone. `text` can therefore hold more than the number, such as
 * "3/5" with a count of 3.
 */
const remaining = (text: string | number, count: number) =>
  Msg.getPHE('activity_hall_remain_times', text, enoughColor(count > 0));

/**
 * Returns a text with the remaining free runs of `DemonSlay`. If there are none, the text shows how many runs
 * the player can buy.
 */
function demonTimes(): string {
  // With 3 free runs and 1 used, 2 are left and the text shows "2/3".
  const free = use('DemonSlay')?.freeTimes ?? 0;
  const used = Player.in?.cutSoulTimes ?? 0;
  const left = free - used;
  if (left > 0) {
    const color = ColorUtils.getProgressColor(left, free);
    return Msg.getPHE('boss_personal_remain_times', color, `${left}/${free}`);
  }
  // Runs beyond the free ones have already used up part of the VIP allowance. With 3 free runs, 5
  // used and an allowance of 4, the player can still buy 4 - 2 = 2.
  const buyable = vipAddition(VipRight.DEMON_SLAYING) - Math.max(0, used - free);
  return buyable > 0
    ? Msg.getPHE('common_buy_times', progress(buyable))
    : (VipManager.instance?.getVipAddCountTipMsg(VipRight.DEMON_SLAYING) ?? '');
}

/** Functions that return the text of an activity's counter as markup. The key is the activity's `funcId`. */
export const COUNTERS: Readonly<Record<number, () => string | undefined>> = {
  [Feature.ESCORTS]() {
    // Without any progress, the function ends before it builds the label, so no label appears
    // without a value.
    const escort = use('BodyguardCon')?.protectProgress;
    return escort && colored(QUIET, Msg.getPHE('activity_hall_body_guard_times', '')) + escort;
  },
  [Feature.IMPERIAL_EXAM]() {
    const name = use('ImperialExamCon')?.imperialExamInfo?.lastFirstName;
    return name && Msg.getPHE('imperial_exam_last_first_champion', name);
  },
  [Feature.GUILD_BEAST]: () =>
    colored(QUIET, Msg.getPHE('party_boss_activity_descprogress', '')) +
    (use('PartyBossManager')?.progress() ?? ''),
  [Feature.DEMON_SLAYING]: demonTimes,
  [Feature.DEMON_TOWERS]: () =>
    Msg.getPHE('dark_tower_power_activity_label', progress(Player.in?.darkTowerPower ?? 0)),
  [SOUL_TOWERS]: () => Msg.getPHE(SOUL_POWER_MSG, progress(Player.in?.soulTowerPower ?? 0)),
  [Feature.LADDER]() {
    const count = Player.in?.encounterCount ?? 0;
    return remaining(`${count}/${Data.getSystemParam('ENCOUNTER_CHALLENGE_FREE_COUNT') ?? 0}`, count);
  },
  [Feature.WORLD_BOSSES]() {
    const count = Player.in?.worldBossCount ?? 0;
    return remaining(`${count}/${Data.getSystemParam('OUTSIDE_BOSS_USER_CHALLEGE_NUM') ?? 0}`, count);
  },
  [Feature.DUEL_LADDER]() {
    // Bought fights are added to the count: 2 and 1 bought give 3. No maximum is shown, so the
    // number itself is the text.
    const count = (Player.in?.kingCount ?? 0) + (Player.in?.kingBuyCount ?? 0);
    return remaining(count, count);
  },
  [Feature.OUTSIDE_BOSSES]: () =>
    Msg.getPHE(
      'common_challenge_times',
      progress(Player.in?.SBossTowerCount ?? 0, Data.getSystemParam('S_BOSS_TIMES') ?? 0),
    ),
  [Feature.SCRAMBLE_BOSSES]: () =>
    `${Item.getItemObject(0, TOKEN)?.name ?? ''}：${colored(enoughColor(true), BagItems.in?.getItemNumByItemId(TOKEN) ?? 0)}`,
};
