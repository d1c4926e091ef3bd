/*
 * Shows the current and the next boundary of the selected peri side by side, with the skill, the
 * boundary's name and the icons of the boundaries. The constructor tells the base page which cost,
 * bar, red points and events to use, `addUI` connects the buttons, and `showGrowth` fills the
 * texts from the peri's `starInfo`. Raising goes through `PeriCon`, and the page hears of the
 * result through `periBoundaryRaised`.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { DisplayEvent } from '#platform/engine/events';
import type { ItemTap } from '#platform/kit/List';
import { AbsoluteLayout } from '#platform/kit/layout/AbsoluteLayout';
import type { PartsOf } from '#platform/kit/skin';
import { SKILL_TIP } from '#ui/Tips';
import { UI } from '#ui/UI';
import type { CompanionPage } from '../CompanionPage';
import type { PeriBoundarySlotInfo } from './PeriBoundarySlotInfo';
import { PeriCon, Red } from './PeriCon';
import type { PeriInfo } from './PeriInfo';
import { PeriPage } from './PeriPage';
import type { PeriBoundaryStackViewSkin } from './skins';

/** Positions of the boundaries' icons in pixels (x, y). */
const PLACES = [
  [29, 0],
  [340, 0],
  [0, 103],
  [368, 103],
  [29, 202],
  [340, 202],
] as const;

type Parts = PartsOf<typeof PeriBoundaryStackViewSkin>;
/**
 * Merging with the class gives it the parts of the skin as typed members. Names that the base page
 * has are left out so that two declarations can't clash, and `PeriPage` declares
 * `periEffectContainer`.
 */
export interface PeriBoundaryStackView
  extends Omit<Parts, keyof CompanionPage<PeriInfo> | 'periEffectContainer'> {}

/** Page on which the player raises the boundary (rank) of a peri, and with it the quality and the skill. */
export class PeriBoundaryStackView extends PeriPage {
  static override skin = 'PeriBoundaryStackViewSkin';

  constructor() {
    super({
      cost: 'boundary',
      iconRed: Red.BOUNDARY_ICON,
      redCheck: 'checkRedPoint_BoundaryTab',
      // A boundary is fed in steps, so the bar runs from 0 to the `consumeNumber` of the current
      // step.
      bar: ({ starInfo: { exp, consumeNumber } }) => ({ exp, need: consumeNumber }),
      isFull: ({ starInfo }) => starInfo.isFullLevel,
      codes: { loaded: Events.perisLoaded, moved: Events.periBoundaryRaised },
    });
  }

  protected override initUI(): void {
    super.initUI();
    this.curSkillIconItem.tipType = this.nextSkillIconItem.tipType = SKILL_TIP;
    // An icon's place follows from its position in `slotInfoArr`: the item at index 2 sits at (0,
    // 103).
    this.slotList.layout = new AbsoluteLayout(PLACES.map(([x, y]) => ({ x, y })));
  }

  protected override addUI(): void {
    super.addUI();
    this.onAction(this.lookBtn, ({ starInfo }) =>
      UI.in.openUI('CommonPropView', { propArr: starInfo.curAtts }),
    );
    this.onAction(this.upLevelBtn, ({ id }) => PeriCon.in?.periJjLvUpAll(id));
    this.addL(this.slotList, 'itemTap', ({ data }: DisplayEvent<ItemTap<PeriBoundarySlotInfo>>) =>
      UI.in.openUI('PeriBoundarySlotInfoView', data.item),
    );
  }

  protected override powerOf({ starInfo }: PeriInfo): number {
    return starInfo.ability;
  }

  protected override showGrowth(peri: PeriInfo): void {
    super.showGrowth(peri);
    const { skillCfg, starInfo } = peri;
    // Level 0 means that the peri doesn't have the skill yet. Both icons then show it at level 1,
    // and the text below the current one says whether it is locked.
    const now = Math.max(1, peri.skillLevel);
    const next = Math.max(1, peri.nextSkillLevel);
    this.curSkillIconItem.data = { skillCfg, skillLevel: now };
    this.curSkillLvTxt.text = Msg.getPHE('common_level_desc', now);
    // A missing slot is treated like a locked one, so the boundary's name appears only once the
    // current slot is unlocked.
    this.curSkillJjTxt.text = starInfo.curSlotInfo?.isUnlock
      ? starInfo.curLvName
      : Msg.getPHE('peri_skill_lock');
    this.nextSkillIconItem.data = { skillCfg, skillLevel: next };
    this.nextSkillLvTxt.text = Msg.getPHE('common_level_desc', next);
    this.nextSkillJjTxt.text = starInfo.nextLvName;
    this.slotList.collection = starInfo.slotInfoArr;
    this.qualityView.quality = peri.quality;
  }

  protected override bindReds({ id }: PeriInfo): void {
    this.bindItem(this.upLevelBtn, Red.BOUNDARY, [id]);
  }
}

classes.register('PeriBoundaryStackView', PeriBoundaryStackView);
