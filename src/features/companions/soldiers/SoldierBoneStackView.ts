/*
 * Shows and raises a grade that belongs to `sysInfo`, not to a single soldier. The level, bar,
 * power and page state therefore all read `gLevelInfo`, and the upgrade requests carry no soldier
 * ID. The selected soldier only supplies its skills, its inactive mark and the ID for the red
 * marks.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { showBar } from '#ui/widgets/bars/BarRun';
import type { CompanionPage } from '../CompanionPage';
import { Red, SoldierCon } from './SoldierCon';
import type { SoldierInfo } from './SoldierInfo';
import { SoldierPage } from './SoldierPage';
import type { SoldierBoneStackViewSkin } from './skins';

export interface SoldierBoneStackView
  extends Omit<
    PartsOf<typeof SoldierBoneStackViewSkin>,
    keyof CompanionPage<SoldierInfo> | 'soldierEffectContainer'
  > {}

/** Page on which the player raises the general grade of all soldiers, and with it their skills. */
export class SoldierBoneStackView extends SoldierPage {
  static override skin = 'SoldierBoneStackViewSkin';
  protected override readonly ground = 'co_bg_5';
  #autoBuys = () => false;

  constructor() {
    super({
      cost: 'gg',
      iconRed: Red.BONE_ICON,
      redCheck: 'checkRedPoint_BoneTab',
      bar: ({ sysInfo: { gLevelInfo } }) => ({ exp: gLevelInfo.exp, need: gLevelInfo.needExp }),
      isFull: ({ sysInfo }) => sysInfo.gLevelInfo.isFullLevel,
      codes: {
        loaded: Events.soldiersLoaded,
        fielded: Events.soldierSent,
        moved: Events.soldiersGraded,
      },
    });
    // The page state depends on whether any soldier is active, so the page must also follow
    // activations, which `codes` doesn't name here. Building a new array leaves the previous list
    // unchanged.
    this.commands = [...this.commands, Events.soldierActivated, Events.soldiersRaised];
  }

  /**
   * 0 while there are no soldier records yet.
   */
  protected override get level(): number {
    return this.sysInfo?.gLevelInfo.level ?? 0;
  }

  protected override addUI(): void {
    super.addUI();
    this.#autoBuys = this.followAutoBuy(this.autoCheckBox, true);
    // Opens the attributes of the general grade, so the window has the same content whichever
    // soldier is selected.
    this.onAction(this.lookBtn, ({ sysInfo }) =>
      this.openProps(sysInfo.gLevelInfo.curAtts, 'soldier_prop_winow_desc'),
    );
    this.onAction(this.upLevelBtn, () => SoldierCon.in?.soldierGgLvUp(this.#autoBuys()));
    this.onAction(this.autoUpLevelBtn, () => SoldierCon.in?.soldierGgLvUpAll(this.#autoBuys()));
  }

  /** Shows the experience and its maximum even at the last grade. */
  protected override showExp({ sysInfo: { gLevelInfo } }: SoldierInfo): void {
    // The maximum comes before the experience: 40 of 100 is passed as 100, 40.
    showBar(this.expBar, gLevelInfo.needExp, gLevelInfo.exp);
  }

  protected override powerOf({ sysInfo }: SoldierInfo): number {
    return sysInfo.gLevelInfo.ability;
  }

  protected override showGrowth({ isActive, skillModuleInfo }: SoldierInfo): void {
    this.notActiveImg.visible = !isActive;
    // The list gets a copy, so it doesn't hold the soldier's own array.
    this.skillList.collection = [...skillModuleInfo.skillInfoArr];
  }

  protected override bindReds({ id }: SoldierInfo): void {
    this.bindItem(this.upLevelBtn, Red.BONE, [id]);
    this.bindItem(this.autoUpLevelBtn, Red.BONE, [id]);
  }

  /** Doesn't check whether the selected soldier is active, because all soldiers have the same general grade. */
  protected override getCurrentState(): string {
    const { sysInfo } = this;
    // This check comes first, so missing records or no active soldier give the inactive state
    // whatever the grade is. Once one soldier is active, selecting an inactive one still gives
    // `active_state`, or `fullLevel_state` at the last grade; only `notActiveImg` marks the
    // difference.
    if (!sysInfo?.isActivateAny) return 'notActive_state';
    return sysInfo.gLevelInfo.isFullLevel ? 'fullLevel_state' : 'active_state';
  }
}

classes.register('SoldierBoneStackView', SoldierBoneStackView);
