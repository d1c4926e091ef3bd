/*
 * Shows the player's prestige level with its attributes and medal, the way to the next level, and
 * the tasks that give points. Prestige has the level data, medals and tasks, and Player has the
 * current level and value. A change of level runs through `#showLevel`, `#showNextLevel` and
 * `#showValue` in this order, because each step builds on the one before. A change of value needs
 * only the last step, and the task events only the list. The arrows switch between the player's
 * own medal and the next one.
 */
import type { Prop } from '#data/PropUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { ItemView } from '#ui/ItemView';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { styled } from '#ui/widgets/attributes/styled';
import { leadsAway } from '../leadsAway';
import { bindDailyRed } from './bindDailyRed';
import { countColor } from './countColor';
import { Prestige, type PrestigeMedalInfo, type PrestigeTaskInfo } from './Prestige';
import { DONE } from './records';
import { Red } from './redPoints';
import type { DailyPrestigeItemSkin, DailyPrestigeStackViewSkin } from './skins';

const WINDOW = 'DailyActivityMainView';
// Styles of the attribute lines: `COMING` for levels that the player hasn't reached yet, `REACHED` for the others.
const COMING = 35;
/**
 * Also used for the empty list of a level without data.
 */
const REACHED = 36;

export interface DailyPrestigeStackView extends PartsOf<typeof DailyPrestigeStackViewSkin> {}

/** Page with the player's prestige level, the medals, and the tasks that give prestige points. */
export class DailyPrestigeStackView extends StackViewBase {
  static override skin = 'DailyPrestigeStackViewSkin';
  override commands = [
    Events.prestigeTasksKnown,
    Events.prestigeTaskChanged,
    Events.prestigeValueChanged,
    Events.prestigeLevelChanged,
  ];

  protected override addUI(): void {
    super.addUI();
    this.expBar.labelFunction = () => '';
    // The left arrow always returns to the player's own medal, and the right one shows the medal
    // after it. No medal further ahead can be reached.
    this.addL(this.leftBtn, 'tap', () => this.#browse(this.#ownMedal, false));
    this.addL(this.rightBtn, 'tap', () =>
      this.#browse(Prestige.in?.getNextPrestigeMedalInfo(this.#ownMedal), true),
    );
    this.addL(this.upgradeBtn, 'tap', () => Prestige.in?.upgradePerstigeLevel());
    this.addL(this.findBackBtn, 'tap', () => UI.in.openUI('DailyPrestigeFindBackWindowView'));
    this.addL(this.helpBtn, 'tap', () => UI.in.openUI('IntroductionView', { skinName: this.skinName }));
  }

  get #level(): number {
    return Player.in?.prestigeLevel ?? 0;
  }
  get #ownMedal(): PrestigeMedalInfo | undefined {
    return Prestige.in?.getPrestigeMedalInfo(this.#level);
  }

  override update(): void {
    this.#showTasks();
    this.#showLevel();
    bindDailyRed(this, this.upgradeBtn, Red.RISE);
    bindDailyRed(this, this.findBackBtn, Red.RECOVER);
  }

  /**
   * Both task events end in the last branch, which sets the whole list again.
   */
  override command(...[code]: Heard<this>): void {
    if (code === Events.prestigeValueChanged) this.#showValue();
    else if (code === Events.prestigeLevelChanged) this.#showLevel();
    else this.#showTasks();
  }

  #showTasks(): void {
    this.missionList.collection = Prestige.in?.taskList ?? [];
  }

  #showLevel(): void {
    const prestige = Prestige.in;
    const level = prestige?.getPrestigeLevelData(this.#level);
    this.lvTxt.text = Msg.getPHE('round_boss_lv_desc', this.#level);
    // Both arrows start hidden, which also ends any browsing when the level changes. The right one
    // comes back only if there is a medal after the player's own.
    this.leftBtn.visible = this.rightBtn.visible = false;
    if (level) {
      const medal = this.#ownMedal;
      this.#showAtts(level.ability, level.props, REACHED);
      this.#showMedal(medal);
      this.rightBtn.visible = !!medal && !!prestige?.getNextPrestigeMedalInfo(medal);
    } else {
      this.#showAtts(0, [], REACHED);
      // At level 0 the player has no medal yet, so the page shows the one that follows "no medal".
      if (!this.#level) this.#showMedal(prestige?.getNextPrestigeMedalInfo(undefined));
    }
    this.#showNextLevel();
  }

  /**
   * Without a next level, the reward list is empty, `maxLv` appears and the maximum of the bar is
   * 0.
   */
  #showNextLevel(): void {
    const next = Prestige.in?.getPrestigeLevelData(this.#level + 1);
    this.itemList.collection = next?.rewards ?? [];
    this.maxLv.visible = !next;
    this.expBar.maximum = next?.exp ?? 0;
    // At level 0, this replaces the empty attributes that `#showLevel` has just set, so it must
    // run after them. The lines of the first level appear with the value 0: a property worth 120
    // there is shown as 0. They are copies, so the level data keeps its values. The ability is the
    // real one of that level.
    if (next && !this.#level) {
      const nothingYet = next.props.map(prop => ({ ...prop, value: 0 }));
      this.#showAtts(next.ability, nothingYet, COMING);
    }
    this.#showValue();
  }

  /**
   * Takes the maximum from the bar, so `#showNextLevel` must set it first. With 300 points and a
   * next level at 500, the text is "300/500".
   */
  #showValue(): void {
    const { prestigeValue = 0 } = Player.in ?? {};
    this.expBar.value = prestigeValue;
    this.progressTxt.text = `${prestigeValue}/${this.expBar.maximum}`;
  }

  #showAtts(ability: number, props: Prop[], style: number): void {
    this.powerNumView.text = ability;
    this.propList.collection = styled(props, style);
  }

  /**
   * Exactly one arrow is visible afterwards, the one that leads back to the other medal. Without a
   * medal, the page stays as it is.
   */
  #browse(medal: PrestigeMedalInfo | undefined, isNext: boolean): void {
    if (!medal) return;
    this.#showMedal(medal);
    this.leftBtn.visible = isNext;
    this.rightBtn.visible = !isNext;
  }

  /**
   * The required level appears only for a medal that isn't open yet. Without a medal, the images
   * are cleared and the group is hidden.
   */
  #showMedal(medal: PrestigeMedalInfo | undefined): void {
    this.prestigeIcon.source = medal?.icon ?? '';
    this.prestigeWord.source = medal?.titleIcon ?? '';
    this.nextLvGrp.visible = !!medal && !medal.isOpen;
    this.nextLevel.text = String(medal?.levelLimit ?? 0);
  }
}

export interface DailyPrestigeItem extends PartsOf<typeof DailyPrestigeItemSkin> {}

export class DailyPrestigeItem extends ItemView<PrestigeTaskInfo> {
  static override skin = 'DailyPrestigeItemSkin';

  protected override addUI(): void {
    super.addUI();
    // Closes the window only if `leadsAway` returns true, as in the mission rows.
    this.addL(this.goBtn, 'tap', () => {
      const { linkType, linkProcess } = this.data;
      if (leadsAway(WINDOW, linkType, linkProcess)) UI.in.closeUI(WINDOW);
    });
  }

  /**
   * The button and the finished text take turns, so one of them is always visible. The color
   * depends on the count and not on the state: 2 of 3 passes false to `countColor`, and 3 of 3
   * passes true.
   */
  override update(): void {
    const { data } = this;
    if (!data) return;
    this.descTxt.text = data.name;
    this.expTxt.text = String(data.value);
    this.totalTxt.text = `${data.num}/${data.condValue}`;
    this.totalTxt.textColor = countColor(data.num >= data.condValue);
    this.finishTxt.visible = data.state === DONE;
    this.goBtn.visible = data.state !== DONE;
  }
}

classes.register('DailyPrestigeStackView', DailyPrestigeStackView);
classes.register('DailyPrestigeItem', DailyPrestigeItem);
