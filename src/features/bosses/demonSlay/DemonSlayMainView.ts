/*
 * Fills the entry window for demon slaying from `DemonSlay.in` and `Player.in` and sends the
 * request that opens the scene. `update` draws all sections. After that, `command` redraws just
 * the counts or just the level, so the texts and rewards of the run stay as the last `update` left
 * them.
 */
import { ColorUtils } from '#data/ColorUtils';
import { ConstD } from '#data/ConstD';
import { VipRight } from '#data/VipRight';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { VipManager } from '#player/vip/VipManager';
import { PanelView } from '#ui/PanelView';
import { GoodsItem_Base } from '#ui/widgets/icons/GoodsItem_Base';
import { DemonSlay } from './DemonSlay';
import type { PainkillerMainViewSkin } from './skins';

const RED = 121_000;

export interface DemonSlayMainView extends PartsOf<typeof PainkillerMainViewSkin> {}

/**
 * Window from which the player enters demon slaying. It shows the remaining runs, the rewards and the
 * player's level.
 */
export class DemonSlayMainView extends PanelView {
  static override skin = 'PainkillerMainViewSkin';
  override commands = [Events.cutSoulLvChanged, Events.cutSoulTimesChanged];

  protected override initUI(): void {
    this.itemList.params = GoodsItem_Base.LIST_STYLE_2;
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.goBtn, this.#go);
    this.onTap(this.backBtn, this.close);
    this.bindItem(this.goBtn, RED);
    this.regUI(this, 'ZYCM-ZJM');
    this.regUI(this.goBtn, 'ZYCM-JRAN');
    this.regGuide('DemonSlayMainView.onGoTap', this.#go);
  }

  #go(): void {
    DemonSlay.in?.reqEnterCutSoulRoom();
  }

  override update(): void {
    this.updateImage(this.bgImg, ConstD.getDemonSlayUrl('bg_1'));
    this.rulesTxt.markup = Msg.getPHE('cut_soul_rules');
    this.#showCounts();
    this.#showRun();
    this.#showLevel();
  }

  override command(...[code]: Heard<this>): void {
    // `commands` holds two events, so `else` stands for `cutSoulTimesChanged`. A further event in
    // that list would also end up there, and needs its own branch if it concerns another section.
    if (code === Events.cutSoulLvChanged) this.#showLevel();
    else this.#showCounts();
  }

  #showCounts(): void {
    const free = DemonSlay.in?.freeTimes ?? 0;
    // `cutSoulTimes` counts paid runs too, so the difference can be negative and is raised to 0.
    // With 1 free run and 3 runs started, 1 - 3 gives 0 here, while the function `runsToBuy`
    // counts the other 2 as bought.
    const left = Math.max(0, free - (Player.in?.cutSoulTimes ?? 0));
    this.vipTxt.markup = VipManager.instance?.getVipAddCountTipMsg(VipRight.DEMON_SLAYING) ?? '';
    this.freeTxt.markup = Msg.getPHE(
      'boss_personal_remain_times',
      ColorUtils.getProgressColor(left, free),
      left,
    );
    this.buyTxt.markup = Msg.getPHE(
      'common_buy_times',
      ColorUtils.getProgressText(DemonSlay.in?.runsToBuy ?? 0, 0),
    );
  }

  #showRun(): void {
    const run = DemonSlay.in?.presentInfo;
    this.curTxt.text = run?.curDesc() ?? '';
    this.nextTxt.text = run?.nextDesc() ?? '';
    this.itemList.collection = run?.showItems() ?? [];
  }

  #showLevel(): void {
    const { cutSoulLv = 0, cutSoulExp = 0 } = Player.in ?? {};
    this.levelTxt.text = Msg.getPHE('cut_soul_lv', cutSoulLv);
    // A new level costs the `exp` of the old one, so `cutSoulExp` is the progress within the
    // current level and needs no subtraction here.
    this.expBar.maximum = DemonSlay.in?.getLevelInfo()?.nextExp ?? 0;
    this.expBar.value = cutSoulExp;
  }
}

classes.register('DemonSlayMainView', DemonSlayMainView);
