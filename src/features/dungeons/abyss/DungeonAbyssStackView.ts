/*
 * Draws the abyss page: upcoming stages on top, one page of first victory awards below, and the
 * buttons that start, sweep or pass stages. Requests go to `AbyssCon`, and the page changes when
 * its events arrive. A full `update` first selects a page of awards, then draws it, then sets the
 * arrows, because each step reads what the previous one stored. The arrows change only the
 * selected page. The controller owns the automatic fight and its countdown, and the page listens
 * to it from `addUI` to `removeUI`.
 */
import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { bob, stopBob } from '#ui/common/bob';
import { RedManager } from '#ui/red/RedManager';
import { RedPrompt } from '#ui/red/RedPrompt';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { show } from '#ui/widgets/show';
import { TAB_CORNER } from '#ui/widgets/tabs/TabBarItem2';
import { AbyssCon, CHALLENGE_RED, MOP_UP_RED, PAGE_RED, RED_POINT } from './AbyssCon';
import type { DungeonAbyssStackViewSkin } from './skins';

/**
 * Merges with the class of the same name, so that parts of the skin such as `itemList` have types
 * without being declared as fields. The skin is imported only as a type, so the string in `skin`
 * is the link at run time.
 */
export interface DungeonAbyssStackView extends PartsOf<typeof DungeonAbyssStackViewSkin> {}

/** Page with today's stages, and with the awards for first victories. */
export class DungeonAbyssStackView extends StackViewBase {
  static override skin = 'DungeonAbyssStackViewSkin';
  override commands = [
    Events.dayAbyssDungeonIdChanged,
    Events.maxAbyssDungeonIdChanged,
    Events.sceneLeft,
    Events.abyssSwept,
  ];
  /** ID of a stage with an award. The view shows the page of awards that contains this stage. */
  private _currentRewardDungeonID = 0;
  /**
   * ID of the first award on the shown page, or 0 if the page is empty. Only `#showRewards` writes
   * it.
   */
  private _rewardMinDungeonId = 0;

  get rewardMinDungeonId(): number {
    return this._rewardMinDungeonId;
  }

  get #abyss(): AbyssCon | undefined {
    return AbyssCon.in;
  }

  protected override initUI(): void {
    this.itemList.layout = new GridLayout({ columns: 3, justify: 'gaps' });
    this.rewardItemList.layout = new GridLayout({ columns: 3, justify: 'gaps' });
    // Hides the text on the bar, which shows progress only by its length.
    this.bar.labelFunction = () => '';
  }

  protected override onShow(): void {
    RedManager.onOpen(RED_POINT, false);
  }

  protected override addUI(): void {
    super.addUI();
    // Shared by the button, the guide and the checkbox. It reads `nextDungeonID` at the time of
    // the call, so it follows the player's progress without being registered again.
    const challenge = () => this.#abyss?.challengeAbyssDungeon(this.#abyss.nextDungeonID);
    this.onTap(this.oneKeySweepBtn, () => this.#abyss?.reqMopUpAbyssDungeon());
    this.onTap(this.challengeBtn, challenge);
    this.onTap(this.leftBtn, () => this.#turn('getPreviousPageDungeonId'));
    this.onTap(this.rightBtn, () => this.#turn('getNextPageDungeonId'));
    this.addL(this.autoFightCheck, 'change', () => {
      if (this.#abyss?.nextDungeonID) this.#abyss.setAutoFight(this.autoFightCheck.selected);
      else {
        // If no stage is left for today, `challenge` only shows a message.
        challenge();
        // The tap has already changed the checkbox, so its state is taken from the controller
        // again.
        this.#showAutoFight();
      }
    });
    // `removeUI` must pass the same function and the same `this` to `close`, so don't wrap the
    // callback in a new arrow function here.
    this.#abyss?.auto.open(this.#showAutoFight, this);
    this.onTap(this.lookBtn, () => UI.in.openUI('DungeonAbyssRankView'));
    this.onTap(this.oneStageBtn, () => this.#abyss?.reqAutoPassAbyssDungeon());
    this.regUI(this.challengeBtn, 'FB-MHSY-TZAN');
    this.regUI(this, 'FB-MHSY');
    this.regGuide('DungeonAbyssStackView.challengeBtn', challenge);
  }

  override update(): void {
    const abyss = this.#abyss;
    if (!abyss) return;
    // This order matters: `#showStages` chooses the page, `#showRewards` loads it and stores its
    // first ID, and `#showArrows` compares that ID with the first and last pages.
    this.#showStages();
    this.#showRewards();
    this.#showTexts();
    this.#showArrows();
    // Restarts the countdown if the automatic fight is on.
    abyss.setAutoFight(abyss.autoFight);
    // Runs after the countdown was restarted, because it turns the automatic fight off again if no
    // stage is left or if stages can be passed without a fight.
    this.#showAutoPass();
    const { checkPageRedPoint, checkMopUpRedPoint, checkChallengeRedPoint } = abyss;
    // Both arrows use the same check. The arguments tell it which view asks and for which
    // direction.
    this.regRed(this.leftBtn, PAGE_RED, checkPageRedPoint, abyss, [this, 'L'], 'T');
    this.regRed(this.rightBtn, PAGE_RED, checkPageRedPoint, abyss, [this, 'R'], 'T');
    this.regRed(this.oneKeySweepBtn, MOP_UP_RED, checkMopUpRedPoint, abyss, undefined, ...TAB_CORNER);
    this.regRed(this.challengeBtn, CHALLENGE_RED, checkChallengeRedPoint, abyss, undefined, ...TAB_CORNER);
  }

  override command(...[code, data]: Heard<this>): void {
    // A change of progress redraws only the texts and the choice of buttons, so the page of awards
    // that the player turned to stays open. A sweep or the return from an abyss fight calls
    // `update`, which selects the page anew. `abyssSwept` carries no data, so its code must be
    // compared before `data.sceneType` is read.
    if (code === Events.dayAbyssDungeonIdChanged || code === Events.maxAbyssDungeonIdChanged) {
      this.#showTexts();
      this.#showAutoPass();
    } else if (code === Events.abyssSwept || data.sceneType === SceneType.ABYSS) this.update();
  }

  protected override removeUI(): void {
    stopBob(this.oneStageGrp);
    this.#abyss?.auto.close(this.#showAutoFight, this);
  }

  /**
   * Shows the next stages, and selects a page of awards. It is the page for the shown stages or for the best stage:
   * the later one until the player reaches the best stage again, then the earlier one.
   */
  #showStages(): void {
    const abyss = this.#abyss!;
    const stages = abyss.dungeonItems;
    this.itemList.collection = stages;
    const { dayAbyssDungeonId = 0, maxAbyssDungeonId = 0 } = Player.in ?? {};
    // Finds the award stage for the first shown stage and for the best stage. If these are 10 and
    // 30, a player who is still behind the best stage sees the page with 30, and one who has
    // caught up sees the page with 10.
    const awards = [stages[0]?.id ?? 0, maxAbyssDungeonId].map(id => abyss.getRewardDungeonId(id));
    const isBehind = dayAbyssDungeonId < maxAbyssDungeonId;
    this._currentRewardDungeonID = isBehind ? Math.max(...awards) : Math.min(...awards);
  }

  #showRewards(): void {
    const abyss = this.#abyss!;
    const page = abyss.getDungeonRewards(this._currentRewardDungeonID);
    this.rewardItemList.collection = page;
    this._rewardMinDungeonId = page[0]?.id ?? 0;
    const best = Player.in?.maxAbyssDungeonId ?? 0;
    const reached = abyss.getFirstRewardDungeonId(best);
    this.bar.maximum = page.length;
    // Counts the awards reached on this page. If `reached` is the second of three entries,
    // `findIndex` gives 1 and the bar shows 2 of 3. An ID that isn't on the page gives -1, and so
    // 0. A best stage beyond the third entry fills the bar, since `reached` may then lie on
    // another page.
    this.bar.value =
      page[2] && best > page[2].id ? page.length : page.findIndex(({ id }) => id === reached) + 1;
  }

  #turn(to: 'getPreviousPageDungeonId' | 'getNextPageDungeonId'): void {
    if (!this.#abyss) return;
    // The controller calculates the neighbouring page from the selected stage. Nothing is
    // requested from the server, so the rewards and arrows are redrawn at once.
    this._currentRewardDungeonID = this.#abyss[to](this._currentRewardDungeonID);
    this.#showRewards();
    this.#showArrows();
  }

  #showArrows(): void {
    const { rewardMinDungeonId: first, rewardMaxDungeonId: last } = this.#abyss!;
    const shown = this.rewardMinDungeonId;
    // An empty page has the ID 0 and counts as the first page: the left arrow is hidden and the
    // right one stays.
    const isFirst = shown === first || shown <= 0;
    this.leftBtn.visible = !isFirst;
    this.rightBtn.visible = isFirst || shown !== last;
    RedPrompt.instance.checkAbyss(PAGE_RED);
  }

  #showTexts(): void {
    const abyss = this.#abyss!;
    const { dayAbyssDungeonId = 0, maxAbyssDungeonId = 0 } = Player.in ?? {};
    const prompt = abyss.nextDungeonPromptItem;
    show(this.promptGroup, !!prompt);
    if (prompt) {
      this.descTxt.markup = prompt.firstDropText;
      this.specialItem.data = prompt.firstItems[0];
    }
    this.maxFloorTxt.text = abyss.getDungeonItemInfo(maxAbyssDungeonId)?.name ?? '0';
    // Uses the stage last passed today. If there is no row for it, as before the first victory of
    // the day, the first shown stage supplies the difficulty.
    const stage = abyss.getDungeonItemInfo(dayAbyssDungeonId) ?? abyss.dungeonItems[0];
    this.difficultyTxt.text = stage?.relevance ?? '';
  }

  #showAutoFight(): void {
    const { autoFight = false, autoFightCD } = this.#abyss ?? {};
    this.autoFightCheck.selected = autoFight;
    this.autoFightCheck.label = autoFight
      ? Msg.getPHE('common_auto_challenge_timer', autoFightCD)
      : Msg.getPHE('common_auto_fight_label');
  }

  #showAutoPass(): void {
    const abyss = this.#abyss!;
    // A stage ID here means that stages can be passed without a fight. The group with that button
    // then replaces both the challenge button and the checkbox, so the automatic fight must go off
    // too: the player could no longer see or stop it.
    const stage = abyss.getStagePassId();
    if (!abyss.nextDungeonID) abyss.setAutoFight(false);
    show(this.specialGrp3, !!stage);
    show(this.autoFightCheck, !stage);
    show(this.challengeBtn, !stage);
    const info = abyss.getDungeonItemInfo(stage);
    if (!info) {
      stopBob(this.oneStageGrp);
      return;
    }
    this.stageTxt.markup = Msg.getPHE('abyss_pass_label', info.name);
    abyss.setAutoFight(false);
    // Moves the group between its place in the skin, where `y` is 0, and 20 pixels above it.
    bob(this.oneStageGrp, 0, -20);
  }
}

classes.register('DungeonAbyssStackView', DungeonAbyssStackView);
