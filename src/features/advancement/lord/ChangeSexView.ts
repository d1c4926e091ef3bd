/*
 * Lets the player pick a sex from a two-entry list and edit a name, then sends both in one
 * `changeJob` request. The list selection and the input text are the only record of the choice;
 * `#sex` and `#name` read them on demand. List taps, typing and a `get_name_result` answer all end
 * in `#showButton`, which compares the choice with the player's current sex and name. The animated
 * figure follows the list selection and is owned by this view, which destroys it on each new
 * selection and on removal.
 */
import { Account } from '#boot/Account';
import { Data } from '#data/Data';
import { FiltersUtils } from '#data/FiltersUtils';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { StringUtils } from '#platform/core/StringUtils';
import type { Animator } from '#platform/engine/animation/Animator';
import type { PartsOf } from '#platform/kit/skin';
import { Layer } from '#platform/views/LayerManager';
import { RenderUtils } from '#platform/views/RenderUtils';
import { holds } from '#player/growth/GrowthCom';
import { Player } from '#player/Player';
import { getCostItem } from '#ui/common/costs';
import { UI } from '#ui/UI';
import { UIView } from '#ui/UIView';
import { isNameAllowed } from './names';
import type { ChangeSexViewSkin } from './skins';

/**
 * The order matters: `#sex` is the selected index plus 1, and `update` selects the entry at the
 * player's sex minus 1, so each value must equal its position plus 1.
 */
const SEXES = [1, 2];
const FIGURES = 'createroleanimator';
// Vertical positions of the figures' feet, in pixels.
const MALE_Y = 966;
const FEMALE_Y = 976;

const costId = () => Data.getSystemParam('CHANGE_SEX_COST_ITEM_ID') ?? 0;

/**
 * Returns the player's name without the server prefix, which ends at the first dot. Returns an empty text if
 * the name has no prefix.
 */
function ownName(): string {
  // Only the first dot splits the name: "s1.Anna" gives "Anna" and "s1.A.B" gives "A.B", while
  // "Anna" gives an empty text.
  const name = Player.in?.name ?? '';
  const point = name.indexOf('.');
  return point < 0 ? '' : name.slice(point + 1);
}

export interface ChangeSexView extends PartsOf<typeof ChangeSexViewSkin> {}

/** Window that changes the player's sex and, if the player enters a new name, also the name. */
export class ChangeSexView extends UIView {
  static override skin = 'ChangeSexViewSkin';
  override layerIndex = Layer.DIALOG;
  #figure: Animator | undefined;
  override commands = [Events.itemsChanged, 'get_name_result'] as const;

  get #sex(): number {
    return this.headList.selectedIndex + 1;
  }
  get #name(): string {
    return StringUtils.trim(this.inputNameTxt.text);
  }

  protected override addUI(): void {
    super.addUI();
    this.costView.isTipColor = true;
    this.inputNameTxt.text = ownName();
    this.addL(this.headList, 'itemTap', this.#showChosen);
    this.addL(this.inputNameTxt, 'change', this.#showButton);
    this.onTap(this.changeBtn, this.#change);
    // The sex is read at the moment of the tap, so the request follows the list selection and not
    // the player's current sex.
    this.onTap(this.randomNameBtn, () => Account.instance.getName(this.#sex, this.inputNameTxt));
    for (const button of [this.cancelBtn, this.closeBtn]) this.onTap(button, this.close);
  }

  override update(): void {
    this.headList.collection = SEXES;
    // The selection must be set before `#showChosen`, which reads it through `#sex`. Without a
    // player, the first entry is selected.
    this.headList.selectedIndex = (Player.in?.sex ?? 1) - 1;
    this.#showCost();
    this.#showChosen();
  }

  override command(...[code, data]: Heard<this>): void {
    if (code === 'get_name_result') {
      this.inputNameTxt.text = data.name;
      this.#showButton();
    } else if (data.itemIds.includes(costId())) this.#showCost();
  }

  #showCost(): void {
    this.costView.itemId_1 = costId();
    this.costView.costNum_1 = 1;
  }

  #showChosen(): void {
    const isMale = this.#sex === 1;
    const figure = isMale ? 'zj_cj_nan' : 'zj_cj_nv';
    // The previous figure goes before the field is overwritten, because afterwards nothing here
    // would refer to it and it could no longer be destroyed.
    this.#figure?.destroy();
    this.#figure = RenderUtils.playAnimatorGroup(this.ani, undefined, figure, figure, 'idle', FIGURES, true);
    this.ani.y = isMale ? MALE_Y : FEMALE_Y;
    this.#showButton();
  }

  #showButton(): void {
    // One difference is enough to enable the button: a new sex with the old name, or the old sex
    // with a new name. The input is compared after trimming, so added outer spaces don't count as
    // a new name.
    const isSame = this.#sex === Player.in?.sex && this.#name === ownName();
    this.hintTxt.visible = isSame;
    this.changeBtn.enabled = !isSame;
    this.changeBtn.filters = isSame ? FiltersUtils.GRAY_FILTER : null;
  }

  /**
   * Checks the name first, then the cost, and sends the request only if both pass; without the
   * item, it opens the purchase window instead. An unchanged name is sent as an empty text, which
   * tells the server to keep it: if "s1.Anna" has sex 1 and picks 2, the call is `changeJob(2,
   * '')`, and with "Bea" typed it is `changeJob(2, 'Bea')`.
   */
  #change(): void {
    const name = this.#name;
    if (!isNameAllowed(name)) return;
    if (!holds(costId(), 1))
      UI.in.openUI('BuyMaterialWindow', { item: getCostItem(costId()), num: 1, fromId: 0 });
    else Player.in?.hall.changeJob(this.#sex, name === ownName() ? '' : name);
  }

  protected override removeUI(): void {
    this.#figure?.destroy();
    this.#figure = undefined;
  }
}

classes.register('ChangeSexView', ChangeSexView);
