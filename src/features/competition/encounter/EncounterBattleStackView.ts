/*
 * Runs the main window of the encounter ladder and its opponent cells. `update` draws the player's
 * standing from `Player` and requests opponents; they arrive with `opponentsKnown`, and the other
 * events only refresh the standing. `#showTime` then repeats each second while a free challenge is
 * awaited. A cell offers either a fight or a win without one, depending on both ranks. Window and
 * cells only send requests and read counts and ranks from `Player`, so they never change these
 * themselves.
 */
import { Data } from '#data/Data';
import { SceneType } from '#data/scenes';
import { VipRight } from '#data/VipRight';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { refuses } from '#framework/prompts/refusals';
import type { AppEvents } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { DateUtils, SECOND } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import type { Struct } from '#platform/core/remote/calls';
import type { PartsOf } from '#platform/kit/skin';
import { hasRoom } from '#player/bag/hasRoom';
import { Player } from '#player/Player';
import { VipManager } from '#player/vip/VipManager';
import { SceneManager } from '#scene/SceneManager';
import { ItemView } from '#ui/ItemView';
import { PanelView } from '#ui/PanelView';
import { UI } from '#ui/UI';
import { show } from '#ui/widgets/show';
import { bindShop } from '../bindShop';
import type { EncounterBattleEnemeyListItemSkin, EncounterBattleStackViewSkin } from './skins';

/**
 * The fields are optional, so the cell gives a default to each one it prints.
 */
export type Rival = Partial<Struct<'EncounterInfo'>>;

const RED = { reward: 20_104, challenge: 20_105, sweep: 20_107 } as const;
const SHOPS = [4001, 4002];

/** Returns true if the player's rank is high enough to win challenges without a fight. */
const maySweep = (rank = 0) => rank > 0 && rank <= (Data.getSystemParam('ENCOUNTER_MOP_RANK') ?? 0);

export interface EncounterBattleStackView extends PartsOf<typeof EncounterBattleStackViewSkin> {}

/**
 * Main window of the encounter ladder. It shows opponents with a similar rank, and the number of challenges
 * left.
 */
export class EncounterBattleStackView extends PanelView {
  static override skin = 'EncounterBattleStackViewSkin';
  /**
   * `as const` keeps the literal type of the event names. Without it, the plain string would widen
   * to `string`, and `command` couldn't tell the type of `data` from `code`.
   */
  override commands = [Events.opponentsKnown, Events.ladderCountChanged, 'ladderStandingChanged'] as const;

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.rewardBtn, () => UI.in.openUI('EncounterBattleRewardWindow'));
    this.onTap(this.questionBtn, () =>
      UI.in.openUI('IntroductionView', { skinName: EncounterBattleStackView.skin }),
    );
    this.onTap(this.addBtn, () => UI.in.openUI('EncountBattleShopView'));
    // `mopBtn` and the two shop buttons play no tap sound.
    this.addL(this.mopBtn, 'tap', this.#sweepAll);
    bindShop(this, this.shopBtn, SHOPS[0]);
    bindShop(this, this.shopBtn2, SHOPS[1]);
    this.bindItem(this.rewardBtn, RED.reward);
    this.bindItem(this.mopBtn, RED.sweep);
    this.regUI(this, 'JHB-JM');
  }

  override update(): void {
    this.powerTxt.text = Player.in?.clientAbility ?? 0;
    this.#showStanding();
    Player.in?.hall.getEncounterList();
  }

  override command(...[code, data]: Heard<this>): void {
    if (code === Events.opponentsKnown) this.#showRivals(data);
    else this.#showStanding();
  }

  #showRivals({ list }: AppEvents[typeof Events.opponentsKnown]): void {
    // `filter` makes a new array, so `sort` doesn't reorder the list that belongs to the event.
    // The player's own entry is dropped and the best rank comes first: 12, 8, 10 becomes 8, 10,
    // 12.
    this.enemyList.collection = list
      .filter(({ rid }) => rid !== Player.in?.rid)
      .sort((a, b) => (a.rank ?? 0) - (b.rank ?? 0));
    this.#showStanding();
  }

  #showStanding(): void {
    const { encounterCount = 0, encounterRank = 0 } = Player.in ?? {};
    this.rankTxt.text = Msg.getPHE('encounter_battle_rank_txt', encounterRank);
    this.countTxt.text = `${encounterCount}/${Data.getSystemParam('ENCOUNTER_CHALLENGE_FREE_COUNT') ?? 0}`;
    show(this.mopBtn, maySweep(encounterRank));
    this.#showTime();
  }

  /**
   * Shows the time until the player gets the next free challenge. Shows nothing if no further free challenge
   * comes today.
   */
  #showTime(): void {
    const { encounterCount = 0, encounterRefreshCount = 0, encounterLastTime = 0 } = Player.in ?? {};
    // `encounterLastTime` is in seconds, so the server time is converted before the subtraction.
    const passed = DateUtils.serverNow / SECOND - encounterLastTime;
    // With an interval of 600 and 250.4 seconds passed, 349 are left. Once the interval is over,
    // the result stays at 0.
    const left = Math.max(0, Math.trunc((Data.getSystemParam('ENCOUNT_COUNT_TIME') ?? 0) - passed));
    // A free challenge is awaited only if time is left, the player has fewer than the free number,
    // and the count of refreshes is below its limit.
    const isAwaited =
      left > 0 &&
      encounterCount < (Data.getSystemParam('ENCOUNTER_CHALLENGE_FREE_COUNT') ?? 0) &&
      encounterRefreshCount < (Data.getSystemParam('ENCOUNT_REFLASH_COUNT') ?? 0);
    this.plusTimeGrp.visible = isAwaited;
    const time = DateUtils.formatDigitTimespan(left);
    this.plusTimeTxt.text = Msg.getPHE('boss_chanllenge_times_plus_time_cd_txt', time);
    // The method schedules itself and stops when nothing is awaited. `#showStanding` calls it
    // again after each event, which restarts the countdown when a challenge has been used.
    if (isAwaited) this.addCycle(SECOND, this.#showTime);
    else this.removeTask(this.hashCode);
  }

  /**
   * Uses up all challenges in one request: with 4 left, it sends 4. This needs the VIP right,
   * which is checked first and has its own message; a single win from a cell doesn't check it.
   */
  #sweepAll(): void {
    const { encounterCount = 0, encounterRank = 0, vipLevel = 0 } = Player.in ?? {};
    const vip = VipManager.instance;
    if (!vip?.getVipAddCount(VipRight.SWEEPING_LADDER, vipLevel)) {
      Prompt.msg(vip?.getVipAddCountTipMsg(VipRight.SWEEPING_LADDER) ?? '');
      return;
    }
    const isRefused = refuses(
      [encounterCount <= 0, 'encounter_not_challenge_count'],
      [!maySweep(encounterRank), 'encounter_mop_rank_not_enough'],
    );
    if (!isRefused) Player.in?.hall.reqMopEncounter(encounterCount);
  }
}

export interface EncounterBattleEnemeyListItem extends PartsOf<typeof EncounterBattleEnemeyListItemSkin> {}

/** Cell of an opponent whose rank is similar to the player's rank. */
export class EncounterBattleEnemeyListItem extends ItemView<Rival> {
  static override skin = 'EncounterBattleEnemeyListItemSkin';

  protected override addUI(): void {
    super.addUI();
    this.addL(this.challengeBtn, 'tap', this.#challenge);
    this.addL(this.mopBtn, 'tap', this.#sweep);
    // Both buttons get the same binding because `update` shows exactly one of them.
    for (const button of [this.challengeBtn, this.mopBtn]) this.bindItem(button, RED.challenge);
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    const { id = 0, icon, name = '', grade = 0, level = 0, rank = 0, ability = 0 } = data;
    this.headIcon.data = icon;
    this.nameTxt.text = name;
    this.levelTxt.text = Msg.getPHE('hero_grade_limit', grade, level);
    this.rankTxt.text = Msg.getPHE('encounter_battle_rank_txt', rank);
    this.powerTxt.text = ability;
    const own = Player.in?.encounterRank ?? 0;
    // An opponent can be beaten without a fight only if the player's rank is within the limit and
    // better than the opponent's. With a limit of 50 and an own rank of 20, rank 25 gets `mopBtn`
    // and rank 18 gets `challengeBtn`. Without a rank, it is always `challengeBtn`.
    const isBeaten = maySweep(own) && own < rank;
    show(this.mopBtn, isBeaten);
    show(this.challengeBtn, !isBeaten);
    // Registered here and not in `addUI`, because the names contain the ID of the opponent, which
    // is known only with the data.
    this.regUI(this.challengeBtn, `JHB-TZ:${id}`);
    this.regGuide(`EncounterBattleStackViewSkin.onChallenge:${id}`, this.#challenge);
  }

  #challenge(): void {
    const player = Player.in;
    if (!player || !this.data) return;
    // With no challenges left, the tap leads to the purchase window. Otherwise the request is sent
    // only if the bag has room and the player may enter the ladder scene.
    if (player.encounterCount <= 0) UI.in.openUI('EncountBattleShopView');
    else if (hasRoom() && SceneManager.in.checkCanEnterScene(SceneType.LADDER))
      player.hall.challengeEncounter(this.data.id ?? 0);
  }

  #sweep(): void {
    // Without a player the count is 0, so the request is refused before `hall` is needed.
    const { encounterCount = 0, hall } = Player.in ?? {};
    if (!refuses([encounterCount <= 0, 'encounter_not_challenge_count'])) hall?.reqMopEncounter(1);
  }
}

// The name must match the string that `openUI` or a list's `itemRenderer` uses.
classes.register('EncounterBattleStackView', EncounterBattleStackView);
classes.register('EncounterBattleEnemeyListItem', EncounterBattleEnemeyListItem);
