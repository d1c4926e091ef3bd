/*
 * Connects the shared soldier level and the selected soldier with the parts of one page. The
 * constructor tells the base class where to read the bar and the full level and which events
 * matter, `addUI` ties buttons and guide steps to the same handlers, and the handlers send
 * requests through `SoldierCon`. They don't change the page themselves; it is redrawn when one of
 * the listed events arrives. Level, bar and price are the same whichever soldier is selected,
 * while stars, buffs and potential change with the selection.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import type { TrackMove } from '#player/growth/LevelTrack';
import { mergeAtts } from '#player/items/atts';
import { UI } from '#ui/UI';
import { showStars } from '#ui/widgets/starTiers';
import type { CompanionPage } from '../CompanionPage';
import { bondsOf } from '../fetters/FetterCon';
import { Red, SoldierCon } from './SoldierCon';
import type { SoldierInfo } from './SoldierInfo';
import { SoldierPage } from './SoldierPage';
import type { SoldierUpLevelStackViewSkin } from './skins';

// `MAX_POTENTIAL` is the highest potential of a soldier. Each layer of the potential bar stands for a potential of
// `LAYER`.
const MAX_POTENTIAL = 300;
/**
 * With a maximum of 300 the bar has three layers. A potential of 250 fills two of them and half of
 * the third.
 */
const LAYER = 100;

type Parts = PartsOf<typeof SoldierUpLevelStackViewSkin>;
/**
 * Merges with the class of the same name, so that the parts of the skin are typed members without
 * being declared one by one. Names that `CompanionPage` has are left out, because its own
 * declarations count for them.
 */
export interface SoldierUpLevelStackView
  extends Omit<Parts, keyof CompanionPage<SoldierInfo> | 'soldierEffectContainer'> {
  readonly battleBtn: Parts['battleBtn'];
}

/** Page on which the player activates soldiers, raises the level that they share, and sends one into battle. */
export class SoldierUpLevelStackView extends SoldierPage {
  static override skin = 'SoldierUpLevelStackViewSkin';
  protected override readonly ground = 'co_bg_1';
  /**
   * `addUI` replaces this with a function that follows the check box. Until then, requests go out
   * without automatic purchases.
   */
  #autoBuys = () => false;

  constructor() {
    super({
      cost: 'level',
      iconRed: Red.LEVEL_ICON,
      redCheck: 'checkRedPoint_UpLevelTab',
      fieldingRed: Red.BATTLE,
      bar: ({ sysInfo: { levelInfo } }) => ({ exp: levelInfo.exp, need: levelInfo.needExp }),
      isFull: ({ sysInfo }) => sysInfo.levelInfo.isFullLevel,
      codes: {
        loaded: Events.soldiersLoaded,
        fielded: Events.soldierSent,
        activated: Events.soldierActivated,
        moved: Events.soldiersRaised,
      },
    });
    // Extends the list that the base constructor has set up, so it has to come after `super`.
    // Assigning just the three new codes would lose the others.
    this.commands = [
      ...this.commands,
      Events.itemsChanged,
      Events.soldierStarred,
      Events.soldierExteriorWorn,
    ];
  }

  protected override get level(): number {
    return this.sysInfo?.levelInfo.level ?? 0;
  }

  protected override initUI(): void {
    super.initUI();
    // The duration of 0 lets the bar jump to the potential of a newly selected soldier without
    // sliding there.
    this.aBar1.slideDuration = 0;
    this.aBar1.maximum = MAX_POTENTIAL;
    this.aBar1.cutOffValue = LAYER;
    this.aBar1.labelFunction = String;
  }

  protected override addUI(): void {
    super.addUI();
    this.#autoBuys = this.followAutoBuy(this.autoCheckBox);
    this.onAction(this.lookBtn, this.#look);
    this.onAction(this.battleBtn, this.onTapBattle);
    this.onAction(this.activateBtn, this.onTapActivate);
    this.onAction(this.upLevelBtn, this.onTapUpLevel);
    // The arrow function drops the soldier that actions pass to their handler. Otherwise it would
    // arrive as `hideMaterial` and count as true.
    this.onAction(this.autoUpLevelBtn, () => this.onTapAutoUpLevel());
    this.onAction(this.skillBtn, soldierInfo => UI.in.openUI('SoldierSkillWindowView', { soldierInfo }));
    this.onAction(this.upStarBtn, soldier => UI.in.openUI('SoldierUpStarWindowView', soldier));
    this.onAction(this.showBtn, ({ id }) => UI.in.openUI('SoldierExteriorView', { id }));

    this.regUI(this, 'WJ-WJ');
    this.regUI(this.activateBtn, 'WJ-WJ-JHAN');
    this.regUI(this.upLevelBtn, 'WJ-WJ-SJAN');
    this.regUI(this.battleBtn, 'WJ-WJ-CZAN');
    this.regUI(this.autoUpLevelBtn, 'WJ-WJ-ZDSJAN');
    this.onGuide('SoldierUpLevelStackView.onTapActivate', this.onTapActivate);
    this.onGuide('SoldierUpLevelStackView.onTapUpLevel', this.onTapUpLevel);
    this.onGuide('SoldierUpLevelStackView.onTapBattle', this.onTapBattle);
    // A guide step passes `hideMaterial` as the second argument, so the first one is skipped.
    this.onGuide('SoldierUpLevelStackView.onTapAutoUpLevel', (_, hideMaterial) =>
      this.onTapAutoUpLevel(hideMaterial),
    );
  }

  onTapBattle({ id }: SoldierInfo): void {
    SoldierCon.in?.reqBattleSoldier(id);
  }
  onTapActivate({ id }: SoldierInfo): void {
    SoldierCon.in?.soldierActive(id);
  }
  /**
   * Takes no soldier, because the level is shared. The method is handed over unbound in `addUI`,
   * so it must be called with the page as `this`; reading `#autoBuys` on another object throws.
   */
  onTapUpLevel(): void {
    SoldierCon.in?.soldierLvUp(this.#autoBuys());
  }
  onTapAutoUpLevel(hideMaterial = false): void {
    SoldierCon.in?.soldierLvUpAll(this.#autoBuys(), hideMaterial);
  }

  /**
   * Merges the attributes of the shared level with those of each soldier. The general grade isn't
   * included, which matches `powerOf`.
   */
  #look({ sysInfo }: SoldierInfo): void {
    const stars = sysInfo.infoArr.map(({ curAtts }) => curAtts);
    this.openProps(mergeAtts(sysInfo.levelInfo.curAtts, ...stars), 'soldier_prop_winow_desc_2');
  }

  /**
   * Smaller than `sysInfo.ability` by the power of the general grade. If the level gives 500, the
   * stars 300 and the grade 200, this page shows 800, while `ability` is 1000.
   */
  protected override powerOf({ sysInfo }: SoldierInfo): number {
    return sysInfo.levelInfo.ability + sysInfo.totalStarAbility;
  }

  protected override showGrowth(soldier: SoldierInfo): void {
    const { star, activateAbility, isActive, exteriorList, skillModuleInfo, tValueArr } = soldier;
    showStars(this.starList, star);
    this.aBar1.value = tValueArr[0] ?? 0;
    this.activatePowerTxt.text = Math.round(activateAbility);
    this.buffList.collection = [...skillModuleInfo.buffInfoArr];
    this.selfBuff.data = skillModuleInfo.exBuffInfo;
    this.showBtn.visible = isActive && exteriorList.length > 0;
  }

  protected override showSelected(): void {
    super.showSelected();
    // Bonds are looked up by the activation item, not by the ID of the soldier. Without a
    // selection the list keeps its last content.
    if (this.selected) this.fetterList.collection = bondsOf(this.selected.activationItem);
  }

  /**
   * The two buttons for the shared level are bound without an ID. The others depend on the
   * selected soldier and have to be bound with its ID.
   */
  protected override bindReds({ id }: SoldierInfo): void {
    this.bindItem(this.activateBtn, Red.ACTIVATE, [id]);
    this.bindItem(this.upLevelBtn, Red.RAISE);
    this.bindItem(this.autoUpLevelBtn, Red.RAISE);
    this.bindItem(this.upStarBtn, Red.STAR_WINDOW, [id]);
    this.bindItem(this.showBtn, Red.EXTERIORS, [id]);
  }

  override commitState(): void {
    const { selected } = this;
    // The mark takes the place of the battle button, so it needs a soldier that is both active and
    // in battle.
    if (this.isReady) this.haveBattledBtn.visible = !!selected?.isActive && selected.isBattle;
    super.commitState();
  }

  protected override onChange(code: string, soldier: SoldierInfo, move: TrackMove): void {
    // A change of exterior shows the whole selection again, without a check of which soldier it
    // concerns. Other codes are left to the base class.
    if (code === Events.soldierExteriorWorn) this.showSelected();
    else super.onChange(code, soldier, move);
  }
}

classes.register('SoldierUpLevelStackView', SoldierUpLevelStackView);
