/*
 * Shows the current and the next normal level of a bond, the price, and the requirement that
 * blocks the next step. A tap on the button only sends a request. The page changes when an event
 * comes back through `command` and `update` reads the track again. `limitOf` serves both the text
 * and the skin state, so the two agree.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { FontMerge } from '#ui/FontMerge';
import { StackViewBase } from '#ui/StackViewBase';
import { FetterCon, Red } from './FetterCon';
import type { FetterInfo } from './FetterInfo';
import type { FetterNormalStackViewSkin } from './skins';

export interface FetterNormalStackView extends PartsOf<typeof FetterNormalStackViewSkin> {}

/** Page on which the player raises the normal level of a bond. */
export class FetterNormalStackView extends StackViewBase<FetterInfo> {
  static override skin = 'FetterNormalStackViewSkin';
  override commands = [Events.levelChanged, Events.chainRaised, Events.chainStarred, Events.chainBroken];

  protected override initUI(): void {
    this.costView.costForm_2 = Msg.getContent('common_progress_6');
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.upLevelBtn, () => {
      if (this.viewData) FetterCon.in?.reqLvUpChain(this.viewData.id);
    });
  }

  override update(): void {
    const { viewData: chain } = this;
    if (!chain) return;
    this.invalidateState();
    const track = chain.get_nLvInfo();
    this.curLvTxt.text = FontMerge.getKey('level_3', track.get_level());
    this.nextLvTxt.text = FontMerge.getKey('level_3', track.get_level() + 1);
    // The price belongs to the step of the current level. The view has one slot for an item and
    // one for money, so further entries aren't shown.
    const [item] = track.get_consumeItem();
    const [money] = track.get_consumeMoney();
    // The page is reused for several bonds. Hides the price if the current bond has none.
    this.costView.visible = !!item && !!money;
    if (item && money) {
      this.costView.itemId_1 = item.itemId;
      this.costView.costNum_1 = item.num;
      this.costView.currencyId_2 = money.moneyType;
      this.costView.costNum_2 = money.num;
    }
    this.limitTxt.text = limitOf(chain);
    this.bindItem(this.upLevelBtn, Red.NORMAL, chain.redKeys);
  }

  override command(...[code, event]: Heard<this>): void {
    // A new player level can lift the limit of any bond, so it updates the page without a look at
    // the IDs. The other events count only for the bond shown.
    if (code === Events.levelChanged || (this.viewData && event.idArr.includes(this.viewData.id)))
      this.update();
  }

  protected override getCurrentState(): string {
    const { viewData: chain } = this;
    // Has to come first. The last level has a step too, and `limitOf` could still find an unmet
    // requirement in it.
    if (chain?.get_nLvInfo().get_isFullLevel()) return 'full';
    return chain && limitOf(chain) ? 'limit' : 'not_full';
  }
}

/** Returns a text with the unmet requirement for the next level, or an empty text if there is none. */
function limitOf(chain: FetterInfo): string {
  // The player level is checked before the stars, so its text hides a missing star.
  const track = chain.get_nLvInfo();
  const stars = chain.get_starInfo().get_sLevel();
  if (track.get_roleLv() > (Player.in?.level ?? 0))
    return Msg.getPHE('fetter_normal_limit_1', track.get_roleLv());
  // `stars` includes breakthroughs. If the step needs 3 stars and the bond has 2, the text names
  // 3.
  return track.get_star() > stars ? Msg.getPHE('fetter_normal_limit_2', chain.name, stars + 1) : '';
}

classes.register('FetterNormalStackView', FetterNormalStackView);
