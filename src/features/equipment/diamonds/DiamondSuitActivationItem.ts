/*
 * Draws one tier of a suit as a row with its attribute gains, their power and a button for
 * activation. Text and power are both computed from the same gains, which are the differences to
 * the tier below. The buttons and the guide step share one handler, which hands the tier to
 * DiamondCon.
 */
import { AbilityUtils } from '#data/AbilityUtils';
import { type Prop, PropUtils } from '#data/PropUtils';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { FontMerge } from '#ui/FontMerge';
import { ItemView } from '#ui/ItemView';
import { DiamondCon, Red } from './DiamondCon';
import type { DiamondSuitTier } from './DiamondSuitInfo';
import type { DiamondSuitActivationItemSkin } from './skins';

const ACTIVE = 0x0c690e;
const INACTIVE = 0x747574;

export interface DiamondSuitActivationItem extends PartsOf<typeof DiamondSuitActivationItemSkin> {}

/** Row of a suit's tier. It shows the attributes that the tier adds to those of the previous tier. */
export class DiamondSuitActivationItem extends ItemView<DiamondSuitTier | undefined> {
  static override skin = 'DiamondSuitActivationItemSkin';

  protected override addUI(): void {
    super.addUI();
    for (const button of [this.activationBtn, this.unActiveBtn]) {
      this.onTap(button, this.onActTap);
    }
  }

  onActTap(): void {
    if (this.data) DiamondCon.in?.activeSuitAtt(this.data);
  }

  override update(): void {
    const tier = this.data;
    if (!tier) return;
    const { targetNum, haveNum, isActive } = tier;
    const gains = gainsOf(tier);
    const title = Msg.getPHE('diamond_suit_title', targetNum, haveNum, targetNum);
    this.propTxt.text = `${title}\n${PropUtils.getPropStrByArr(gains)}`;
    this.propTxt.textColor = isActive ? ACTIVE : INACTIVE;
    const power = Math.floor(AbilityUtils.calculateAttListAbility(gains));
    this.powerLab.text = FontMerge.getKey('ability_1', power);
    // An active tier counts as reached even if the player now has fewer pieces than it needs. With
    // a target of 4 and 3 pieces, an inactive tier shows unActiveBtn, an active one the dark
    // activationBtn.
    const isReached = isActive || haveNum >= targetNum;
    this.activationBtn.visible = isReached;
    this.unActiveBtn.visible = !isReached;
    this.activationBtn.style = isActive ? 'dark' : 'gold';
    this.activationBtn.label = Msg.getPHE(isActive ? 'diamond_active' : 'diamond_not_active');
    const diamonds = DiamondCon.in;
    this.regRed(this.activationBtn, Red.TIER, diamonds?.checkSuitIntfCanActive, diamonds, [tier], 'TR');
    // The target number keeps the keys of a suit's rows apart.
    this.regUI(this.activationBtn, `YZTZ-TZYQ-JHAN:${targetNum}`);
    this.regGuide(`DiamondSuitActivationItem.onActTap:${targetNum}`, this.onActTap);
  }
}

/**
 * Subtracts the attributes of the nearest lower tier, matched by name. If a tier gives 300 of an
 * attribute and the one below gives 200, the result is 100. An attribute that the lower tier lacks
 * keeps its full value, as do all attributes of the lowest tier. The search from the end relies on
 * tiers sorted by ascending targetNum. Each prop is copied, so the tier's own values stay
 * unchanged.
 */
function gainsOf({ mainId, targetNum, atts }: DiamondSuitTier): Prop[] {
  const tiers = DiamondCon.in?.get_sysInfo().getSuitInfoById(mainId)?.itemIntfArr ?? [];
  const previous = tiers.findLast(tier => tier.targetNum < targetNum)?.atts ?? [];
  return atts.map(prop => ({
    ...prop,
    value: prop.value - (previous.find(({ name }) => name === prop.name)?.value ?? 0),
  }));
}

classes.register('DiamondSuitActivationItem', DiamondSuitActivationItem);
