/*
 * Combines data from three sources: `StageHelpCon` for names, rewards and help counters, `Ranking`
 * for the best three players, and the main room for the boss. `update` draws everything once, and
 * `command` later redraws single sections when an event arrives. The challenge goes to the agent
 * in the player's own room, and the window closes together with the views around it.
 */
import { ConstD } from '#data/ConstD';
import { CurrencyConstD } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { playerText } from '#framework/messages/playerText';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { hasRoom } from '#player/bag/hasRoom';
import { Player } from '#player/Player';
import { Ranking } from '#player/ranks/Ranking';
import { SceneManager } from '#scene/SceneManager';
import { DialogView } from '#ui/DialogView';
import { mainRoom, ownRoomAgent } from '#ui/ownRoomAgent';
import { UI } from '#ui/UI';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { show } from '#ui/widgets/show';
import { REWARDED_ROUNDS, type StageHelpCon } from './StageHelpCon';
import { RANKING, type StageRank } from './StageHelpRankView';
import type { StageHelpViewSkin } from './skins';

export interface StageHelpView extends PartsOf<typeof StageHelpViewSkin> {}

/** Window for the next round of the main stage, with its boss, rewards, ranking and requests for help. */
export class StageHelpView extends DialogView {
  static override skin = 'StageHelpViewSkin';
  /**
   * `as const` keeps the entries as a tuple of literal types instead of a general array, which
   * gives `Heard<this>` exact entries to work with.
   */
  override commands = [Events.rankingKnown, Events.roomPowerChanged, 'seekHelpTimesChanged'] as const;
  readonly #boss = new EffectSlot();

  protected override addUI(): void {
    super.addUI();
    const opens = (view: string) => () => UI.in.openUI(view);
    this.onTap(this.rankBtn, opens('StageHelpRankView'));
    this.onTap(this.helpBtn, opens('StageHelpWindowView'));
    this.onTap(this.challengeBtn, this.#challenge);
    this.regUI(this, 'GQQZ');
    this.regUI(this.challengeBtn, 'GQQZ-TZAN');
    // The guide runs the same method as a tap on the button, so both go through the check in
    // `#challenge`.
    this.regGuide('StageHelpView.onChallengeTap', this.#challenge);
  }

  protected override onOpen(): void {
    Ranking.in?.getRankList(RANKING, Player.in?.union ?? 0);
  }

  override update(): void {
    const stages = Player.in?.stageHelp;
    if (!stages) return;
    this.updateImage(this.bgImg, ConstD.getCommonImg('co_bg_1'));
    const name = `${stages.viewGetNextRoundCNName()} ${stages.viewGetNextRoundStageName()}`;
    this.nameTxt.markup = name;
    const power = CurrencyConstD.formatMoney(SceneManager.in.room?.powerLimit ?? 0, true);
    this.powerTxt.text = Msg.getPHE('wanted_recommend_ability', power);
    const reward = stages.viewGetChapterReward();
    this.rewardItem.visible = !!reward;
    this.rewardItem.data = reward;
    this.rewardBar.maximum = REWARDED_ROUNDS;
    // `nextReward` counts the rounds still to clear, including the rewarded one. If 7 of 10 rounds
    // are done, it is 3 and the bar stands at 10 - 3 = 7. Right after a reward it is 10 again, and
    // the bar is empty.
    this.rewardBar.value = REWARDED_ROUNDS - stages.nextReward;
    this.rewardList.collection = stages.viewGetRoundReward();
    const boss = mainRoom()?.getBossRes();
    // The boss is only known while `mainRoom()` returns a room. Otherwise this step is skipped and
    // the slot stays as it is.
    if (boss !== undefined) this.#boss.show(this.bossGrp, ConstD.getHeroGuiseUrl(boss), 'C_idle');
    this.#showBest();
    this.#showTimes(stages);
    // In the main stage, `#showButtons` decides whether this button is shown.
    show(this.helpBtn, stages.canSeekHelp());
    // Has to run after the line above. Both set `helpBtn`, and the later call wins.
    this.#showButtons();
  }

  /**
   * The last branch belongs to `seekHelpTimesChanged`, the one remaining entry of `commands`. A
   * new entry there needs its own branch, or it would end up redrawing the counters.
   */
  override command(...[code]: Heard<this>): void {
    if (code === Events.rankingKnown) this.#showBest();
    else if (code === Events.roomPowerChanged) this.#showButtons();
    else if (Player.in?.stageHelp) this.#showTimes(Player.in.stageHelp);
  }

  #showTimes(stages: StageHelpCon): void {
    const { seekHelp, giveHand } = stages.viewGetTimesDesc();
    this.seekHelpTxt.markup = seekHelp;
    this.giveHandTxt.markup = giveHand;
  }

  /**
   * Fills the three places by position: entry 0 goes to `rankGrp1`, entry 2 to `rankGrp3`. This
   * relies on `Ranking` returning the entries in order of rank.
   */
  #showBest(): void {
    const entries = (Ranking.in?.getRankInfoByType(RANKING) ?? []) as readonly StageRank[];
    const places = [
      [this.rankGrp1, this.rankTxt1],
      [this.rankGrp2, this.rankTxt2],
      [this.rankGrp3, this.rankTxt3],
    ] as const;
    for (const [index, [place, text]] of places.entries()) {
      const entry = entries[index];
      // With two entries, the third group is hidden. Its text can then stay unchanged, because
      // nobody sees it.
      show(place, !!entry);
      const stage = entry && Data.getItem('CopyData', entry.maxRoundId ?? 0)?.serialNumber;
      if (stage !== undefined) text.text = Msg.getPHE('rank_name_and_round', playerText(entry.name), stage);
    }
  }

  /**
   * Shows the buttons for the challenge and for help only if the player can challenge the boss now. Changes
   * nothing if the player isn't in the main stage.
   */
  #showButtons(): void {
    // `update` also runs outside the main stage, where there is no boss to ask about. Returning
    // here keeps the visibility that `update` has just given to `helpBtn`.
    const room = mainRoom();
    if (!room) return;
    show(this.challengeBtn, room.bossCanChallenge);
    show(this.helpBtn, room.bossCanChallenge);
    show(this.unableTxt, !room.bossCanChallenge);
  }

  /**
   * Without room in the bag, nothing is requested and the windows stay open. Otherwise the views
   * close right after the request, without waiting for the fight, so that they don't cover it.
   */
  #challenge(): void {
    if (!hasRoom()) return;
    ownRoomAgent()?.reqBoss();
    for (const view of ['StageHelpView', 'HomeCityView', 'TargetPlanStackView']) UI.in.closeUI(view);
  }

  /**
   * The slot belongs to this view, so the boss effect has to be released together with it.
   */
  protected override removeUI(): void {
    this.#boss.dispose();
  }
}

classes.register('StageHelpView', StageHelpView);
