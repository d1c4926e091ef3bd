/*
 * Shows level, skill, activation price, buff and stars of the selected peri and connects the
 * buttons to `PeriCon`. Taps send requests, and the page is redrawn through the events in `codes`
 * and `commands` once the records change. Raising stars happens in a separate window, which opens
 * from here when the stars are unlocked.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { SKILL_TIP } from '#ui/Tips';
import { UI } from '#ui/UI';
import { show } from '#ui/widgets/show';
import { showStars } from '#ui/widgets/starTiers';
import type { CompanionPage } from '../CompanionPage';
import { PeriCon, Red } from './PeriCon';
import type { PeriInfo } from './PeriInfo';
import { PeriPage } from './PeriPage';
import type { PeriUpLevelStackViewSkin } from './skins';

type Parts = PartsOf<typeof PeriUpLevelStackViewSkin>;
export interface PeriUpLevelStackView
  extends Omit<Parts, keyof CompanionPage<PeriInfo> | 'periEffectContainer'> {
  /**
   * `Omit` drops the names that the base page has, so the button is declared again with its type
   * from the skin.
   */
  readonly battleBtn: Parts['battleBtn'];
}

/** Page on which the player activates peris, raises their level, and sends one into battle. */
export class PeriUpLevelStackView extends PeriPage {
  static override skin = 'PeriUpLevelStackViewSkin';
  /**
   * Answers no until `addUI` replaces it with the function that follows the check box.
   */
  #autoBuys = () => false;

  constructor() {
    super({
      cost: 'level',
      iconRed: Red.LEVEL_ICON,
      redCheck: 'checkRedPoint_UpLevelTab',
      fieldingRed: Red.BATTLE,
      bar: ({ levelInfo: { exp, needExp } }) => ({ exp, need: needExp }),
      isFull: ({ levelInfo }) => levelInfo.isFullLevel,
      codes: {
        loaded: Events.perisLoaded,
        fielded: Events.periSent,
        activated: Events.periActivated,
        moved: Events.periRaised,
      },
    });
    // The page also shows stars and buff, which can change without a new level, for example when
    // the last boundary sets the first star.
    this.commands = [...this.commands, Events.periStarred];
  }

  protected override initUI(): void {
    super.initUI();
    this.skillIconItem.tipType = SKILL_TIP;
  }

  protected override addUI(): void {
    super.addUI();
    this.#autoBuys = this.followAutoBuy(this.autoCheckBox);
    this.onAction(this.lookBtn, peri => UI.in.openUI('PeriMainPropInfoWindow', peri));
    this.onAction(this.battleBtn, ({ id }) => PeriCon.in?.reqBattlePeri(id));
    this.onAction(this.activateBtn, ({ id }) => PeriCon.in?.periActive(id));
    // Asks for the automatic buying at each tap, so a change of the check box applies to the next
    // request.
    this.onAction(this.upLevelBtn, ({ id }) => PeriCon.in?.periLvUp(id, this.#autoBuys()));
    this.onAction(this.autoUpLevelBtn, ({ id }) => PeriCon.in?.periLvUpAll(id, this.#autoBuys()));
    this.onAction(this.upStarBtn, peri => {
      // The stars open with the last boundary. Before that, the tap explains the condition.
      if (peri.isOpen) UI.in.openUI('PeriUpStarWindowView', peri);
      else Prompt.msgId('peri_star_open_condition');
    });
  }

  protected override showGrowth(peri: PeriInfo): void {
    super.showGrowth(peri);
    const { skillLevel, newStarInfo, isOpen } = peri;
    this.skillIconItem.data = peri.shownSkill;
    // Level 0 is shown as text here, while the boundary page shows level 1 with a lock text.
    this.skillLvTxt.text = skillLevel
      ? Msg.getPHE('common_level_desc', skillLevel)
      : Msg.getPHE('common_open_after_active');
    this.activatePowerTxt.text = Math.round(peri.activateAbility);
    this.showMoney(peri);

    this.selfBuff.data = newStarInfo.buffInfo;
    // The buff's level and the stars stay hidden until the stars are unlocked. Their contents are
    // set anyway, so nothing from the previously selected peri is left when they appear.
    show(this.buffLvTxt, isOpen);
    show(this.starList, isOpen);
    this.buffLvTxt.text = Msg.getPHE('common_level_desc', newStarInfo.curBuffLv);
    showStars(this.starList, newStarInfo.star);
  }

  protected override bindReds({ id }: PeriInfo): void {
    this.bindItem(this.activateBtn, Red.ACTIVATE, [id]);
    this.bindItem(this.upLevelBtn, Red.RAISE, [id]);
    // Both level buttons share one red point, since each needs the same thing: that the peri can
    // be fed.
    this.bindItem(this.autoUpLevelBtn, Red.RAISE, [id]);
    this.bindItem(this.upStarBtn, Red.STAR_WINDOW, [id]);
  }
}

classes.register('PeriUpLevelStackView', PeriUpLevelStackView);
