/*
 * Draws the achievement rows from Plan and the level area from the level and experience in Player.
 * A full update fills both, and later events refresh only the rows or only the level area. A
 * change of level also plays two effects, which live in slots of their own until removeUI disposes
 * of them. Tapping the buttons opens the reward window or the list of all levels.
 */
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import type { Change } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { PanelView } from '#ui/PanelView';
import { UI } from '#ui/UI';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { ShareView } from '#ui/widgets/ShareView';
import { type AchieveLevelInfo, FIRST_LEVEL } from './achievements';
import { Plan, Red } from './Plan';
import type { TargetGrowStackViewSkin } from './skins';

export interface TargetGrowStackView extends PartsOf<typeof TargetGrowStackViewSkin> {}

/** Window with the player's achievement level, the progress to the next level, and the achievements. */
export class TargetGrowStackView extends PanelView {
  static override skin = 'TargetGrowStackViewSkin';
  override commands = [Events.achievementsChanged, Events.achieveExpChanged, Events.achieveLevelChanged];
  readonly #burst = new EffectSlot();
  readonly #sweep = new EffectSlot();

  protected override addUI(): void {
    super.addUI();
    this.addL(this.rewardBtn, 'tap', () => UI.in.openUI('TargetGrowRewardWindowView'));
    this.addL(this.lookBtn, 'tap', () => UI.in.openUI('TargetGrowTipsView'));
    this.regUI(this, 'JX-CZYM');
  }

  override update(): void {
    this.itemList.collection = Plan.instance?.achieveList ?? [];
    this.#showLevel();
    this.bindItem(this.rewardBtn, Red.REWARDS);
  }

  override command(...[code, data]: Heard<this>): void {
    // Updates the rows without changing their order. Fights in the background can finish achievements at any time, and
    // a tap must not hit another row.
    if (code === Events.achievementsChanged) this.itemList.collection?.renew(Plan.instance?.achieveList);
    else this.#showLevel();
    // Runs after the level area was refreshed, so the effects play over the new values. The data
    // of this event holds the old and the new level.
    if (code === Events.achieveLevelChanged) this.#celebrate(data);
  }

  #showLevel(): void {
    const plan = Plan.instance;
    // Without a player, level and experience both count as 0.
    const { achieveLevel = 0, achieveExp = 0 } = Player.in ?? {};
    const level = plan?.getAchieveLvDataById(achieveLevel);
    if (level) {
      const next = plan?.getAchieveLvDataById(achieveLevel + 1);
      this.currentState = 'unlock';
      this.#showBuff(level);
      this.skillLvTxt.text = (level.bufCfg?.name ?? '') + Msg.getPHE('hero_level_lv_txt', level.buffLevel);
      this.targetTxt.text = next?.name ?? Msg.getPHE('common_max_lv');
      // growExp is a total, not the amount since the last level. With 350 experience and a next
      // level at 500, the bar shows 350 of 500. At the highest level there is no next entry, so
      // the level's own growExp is the maximum.
      this.expBar.maximum = (next ?? level).growExp;
    } else if (achieveLevel <= 0) {
      // Before the first level is reached, the area previews that level in the state 'lock'. A
      // positive level without data enters neither branch, so only the value of the bar changes.
      const first = plan?.getAchieveLvDataById(FIRST_LEVEL);
      this.currentState = 'lock';
      if (first) {
        this.#showBuff(first);
        this.skillLvTxt.text = Msg.getPHE('common_active_msg', first.name);
        this.targetTxt.text = first.name;
        this.expBar.maximum = first.growExp;
      }
    }
    this.expBar.value = achieveExp;
  }

  #showBuff({ titleIcon, bufCfg, buffLevel }: AchieveLevelInfo): void {
    this.targetImg.source = titleIcon;
    this.buffIconItem.data = { buffCfg: bufCfg, buffLevel };
  }

  #celebrate({ old, now }: Change): void {
    const level = Plan.instance?.getAchieveLvDataById(now);
    // The share view appears only when the player gets a level for the first time. A change from 0
    // to 1 opens it, while a change from 1 to 2 just plays the two effects below.
    if (!old && level) ShareView.showView_PlanEffect({ buffCfg: level.bufCfg, buffLevel: level.buffLevel });
    this.#burst.playOnce(this.effect, ConstD.getUIEffect('vornshang_sj/'), 'vornshang_sj');
    this.#sweep.playOnce(this.sweep, ConstD.getUIEffect('sweep/'), 'sweep');
  }

  protected override removeUI(): void {
    this.itemList.scrollV = 0;
    this.#burst.dispose();
    this.#sweep.dispose();
  }
}

classes.register('TargetGrowStackView', TargetGrowStackView);
