/*
 * Fills the tip that explains the suit of soul seals. On each update() it reads the suit's state
 * from SuitCon, turns the reached and the next level into list rows, and then writes the condition
 * for the next level and the next war spirit. The index of the current level steers all of this:
 * at 0 there is no reached level, and the rows shift accordingly. The rows carry a `gray` flag,
 * from which the list's item renderer picks the colour.
 */
import { Data } from '#data/Data';
import { PropUtils } from '#data/PropUtils';
import { SuitConstD } from '#data/SuitConstD';
import { Msg } from '#framework/messages/Msg';
import { type Classes, classes } from '#platform/core/classes';
import { StringUtils } from '#platform/core/StringUtils';
import type { PartsOf } from '#platform/kit/skin';
import { SuitCon } from '#player/suits/SuitCon';
import { BaseTip } from '#player/tips/BaseTip';
import { FigureSlot } from '#ui/widgets/FigureSlot';
import { show } from '#ui/widgets/show';
import { SEAL_SUIT } from './sealSuit';
import type { SoulSuitTipSkin } from './skins';

// Text colours for conditions that are met, and for others.
export const MET = 0x31d935;
export const UNMET = 0x9b9b9b;
// IDs of messages.
const SUIT_NAME = 118_022;
const NOW = 118_023;
const NEEDS = 118_033;
const LEVEL = 9026;
const UNLOCKS = 516;

type Level = InstanceType<Classes['SuitLevelInfo']>;

/**
 * Writes one line for each attribute. The attribute's name is part of the message key, so each
 * attribute of the suit needs its own `soul_suit_` message.
 */
const rowOf = (title: string, { curAtts }: Level, gray: boolean) => ({
  title,
  des: curAtts
    .map(({ name, value }) => Msg.getPHE(`soul_suit_${name}`, PropUtils.getCeilValueString(value, name)))
    .join('\n'),
  gray,
});

export interface SoulSuitTip extends PartsOf<typeof SoulSuitTipSkin> {}

/**
 * Tip for the suit of soul seals. Shows the current and the next level of the suit, and the next war spirit that it
 * unlocks.
 */
export class SoulSuitTip extends BaseTip {
  static override skin = 'SoulSuitTipSkin';
  readonly #figure = new FigureSlot();

  override update(): void {
    const suit = SuitCon.in?.sysInfo.getSuitInfoByType(SEAL_SUIT);
    // Without the suit's data, the tip keeps what it shows.
    if (!suit) return;
    const { curIndex } = suit;
    this.panelBottomView.title = Msg.getPHE(SUIT_NAME, curIndex);
    this.iconImg.source = `battleSoule_icon${curIndex}`;
    const first = suit.curSuitLevelInfo.curIndexCfg ? suit.curSuitLevelInfo : undefined;
    const second = suit.nextSuitLevelInfo.curIndexCfg ? suit.nextSuitLevelInfo : undefined;
    // At index 2, the current record is the reached level and the next record is the goal. At
    // index 0 nothing is reached, so the current record itself becomes the goal if it has a
    // configuration, otherwise the next one. At the highest level there is no goal, and only one
    // row remains.
    const now = curIndex ? first : undefined;
    const next = curIndex ? second : (first ?? second);
    this.suitList.collection = [
      ...(now ? [rowOf(Msg.getPHE(NOW, now.index), now, false)] : []),
      ...(next ? [rowOf(Msg.getPHE(UNLOCKS, Msg.getPHE(LEVEL, next.index)), next, true)] : []),
    ];

    show(this.conditionTxt, !!next);
    if (next) {
      const wanted = suit.getSuitPara(next.index) ?? [];
      const text = `${Msg.getPHE(NEEDS, next.index)}\n${suit.curConditionDesc(wanted)}`;
      // Keeps only the text of each run and drops its own style, so that the whole label takes the
      // one colour set below.
      this.conditionTxt.text = StringUtils.textToRichText(text)
        .map(run => run.text)
        .join('');
      this.conditionTxt.textColor = SuitConstD.getCurNum(SEAL_SUIT, wanted).isMeet ? MET : UNMET;
    }
    // Takes the first match in table order: with index 2 and rows that need 1, 3 and 5, it is the
    // one with 3. Rows without `needSuitLv` count as 0 and never match.
    const spirit = Data.getData('WarSpirit').find(({ needSuitLv = 0 }) => needSuitLv > curIndex);
    show(this.spiritGrp, !!spirit);
    this.#figure.show(this.container, spirit?.dragonBones);
    this.unlockTxt.text = spirit ? Msg.getPHE(UNLOCKS, Msg.getPHE(SUIT_NAME, spirit.needSuitLv)) : '';
  }

  protected override removeUI(): void {
    this.#figure.dispose();
  }
}

// SoulSealView opens the tip by this name.
classes.register('SoulSuitTip', SoulSuitTip);
