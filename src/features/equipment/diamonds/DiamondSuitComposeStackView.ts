/*
 * Leads the player from a colour through a level to a recipe, and passes the recipe to DiamondCon
 * when the compose button is tapped. Updating fills the colour tabs, the diamondLevelChosen event
 * fills the recipe list, and the selected recipe determines the result, the materials and the red
 * point. The current recipe isn't stored separately but read from the selection of itemList.
 * Changes to the bag or the worn equipment redraw only the materials.
 */
import { ConstD } from '#data/ConstD';
import { Feature } from '#data/features';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { NewFunction } from '#player/functions/NewFunction';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import type { DiamondComposeLevel, DiamondComposeQuality, DiamondPartInfo } from './DiamondCompose';
import { DiamondCon, Red } from './DiamondCon';
import type { DiamondSuitComposeStackViewSkin } from './skins';

/** Index of the diamond page in `GodArmsView`. */
const DIAMOND_PAGE = 3;
const FOLDER = ConstD.getUIEffect('effect_ccpg1/');
const DONE = 'taozhuanghecheng';

export interface DiamondSuitComposeStackView extends PartsOf<typeof DiamondSuitComposeStackViewSkin> {}

/** Page with the recipes that make equipment with better diamonds. */
export class DiamondSuitComposeStackView extends StackViewBase {
  static override skin = 'DiamondSuitComposeStackViewSkin';
  override commands = [
    Events.diamondLevelChosen,
    Events.itemsChanged,
    Events.equipWorn,
    Events.diamondComposed,
  ];
  readonly #flash = new EffectSlot();

  get #recipe(): DiamondPartInfo | undefined {
    return this.itemList.selectedItem;
  }

  protected override addUI(): void {
    super.addUI();
    const { composeBtn, godArmsComposeBtn, itemList } = this;
    this.onProperty(itemList, 'selectedItem', this.#showRecipe);
    this.onTap(composeBtn, () => {
      if (this.#recipe) DiamondCon.in?.composeEquip(this.#recipe);
    });
    this.onTap(godArmsComposeBtn, () => {
      if (NewFunction.isOpen(Feature.GOD_DIAMONDS, true)) UI.in.openUI('GodArmsView', DIAMOND_PAGE);
    });
  }

  override update(): void {
    const diamonds = DiamondCon.in;
    if (!diamonds) return;
    const colors = diamonds.getInfosByLv(diamonds.get_sysInfo().cpsInfo.qualityArr);
    // Read before the collection is replaced, so that the fallback below doesn't depend on what
    // the assignment does to the selection.
    const previous = this.tabList.selectedIndex;
    this.tabList.collection = colors;
    // In an open page, the selection stays the same. Otherwise the player could compose another piece than intended.
    if (!this.#recipe) {
      // Prefers the first colour with a recipe that can be composed. If there is none, findIndex
      // returns −1 and the previous tab is kept; a previous index of −1 becomes 0, so the first
      // tab is chosen.
      const first = colors.findIndex(({ levelArr }) => diamonds.checkSuitCanCompose(levelArr));
      this.tabList.selectedIndex = first < 0 ? Math.max(0, previous) : first;
    }
    this.regRed(this.godArmsComposeBtn, Red.GOD_ARMS, diamonds.checkGodCanInlay, diamonds, [], 'TR');
  }

  override command(...[code, data]: Heard<this>): void {
    const color: DiamondComposeQuality | undefined = this.tabList.selectedItem;
    const recipe = this.#recipe;
    // A level is accepted only if its colour is that of the selected tab. An event for another
    // colour must not replace the recipes shown.
    if (code === Events.diamondLevelChosen && data.selectedItem.dQuality === color?.dQuality)
      this.#showLevel(data.selectedItem);
    else if (code === Events.diamondComposed) this.#flash.playOnce(this.effect, FOLDER, DONE);
    else if (code === Events.itemsChanged && recipe && data.itemIds.includes(recipe.material))
      this.#showMaterials();
    else if (code === Events.equipWorn && recipe?.item?.equipPart === data.slotId) this.#showMaterials();
  }

  /** Shows the recipes of a level. If they include the selected recipe, it stays selected. */
  #showLevel({ partArr }: DiamondComposeLevel): void {
    // Has to be read before the list gets its new collection, because the getter looks at the
    // list's current selection.
    const recipe = this.#recipe;
    this.itemList.collection = partArr;
    // Without a selected recipe in this level, the last one that can be composed wins. Of recipes
    // A, B and C, where A and B can be composed, B is selected; if none can be, A is.
    this.itemList.selectedItem =
      partArr.find(part => part === recipe) ??
      partArr.findLast(part => DiamondCon.in?.checkSuitPartCanCompose(part)) ??
      partArr[0];
    // Draws the details even if the same recipe stays selected, without relying on a property
    // change.
    this.#showRecipe();
  }

  #showRecipe(): void {
    const recipe = this.#recipe;
    if (!recipe) return;
    this.slotItem.data = recipe.item;
    this.#showMaterials();
    const diamonds = DiamondCon.in;
    this.regRed(this.composeBtn, Red.COMPOSE, diamonds?.checkSuitPartCanCompose, diamonds, [recipe], 'TR');
  }
  #showMaterials(): void {
    this.materialDataGrp.collection = this.#recipe?.materialItemArr;
  }

  protected override removeUI(): void {
    this.#flash.dispose();
    // Emptying the list also drops the recipe. Otherwise the next update would find one selected
    // and skip the choice of a colour tab.
    this.itemList.collection = undefined;
  }
}

classes.register('DiamondSuitComposeStackView', DiamondSuitComposeStackView);
