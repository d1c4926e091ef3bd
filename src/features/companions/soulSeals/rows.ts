import { recordRow, text } from '#ui/recordRow';
import { MET, UNMET } from './SoulSuitTip';
import type { SoulSuitTipItemSkin } from './skins';

/** Effect of a suit. It is gray if the player doesn't have the whole suit. */
interface SuitEffect {
  readonly title: string;
  readonly des: string;
  readonly gray?: boolean;
}

recordRow<typeof SoulSuitTipItemSkin, SuitEffect>('SoulSuitTipItem', {
  skin: 'SoulSuitTipItemSkin',
  parts: {
    titleAndPropTxt: text('title'),
    attrTF: (part, record) => {
      part.text = record?.des ?? '';
      part.textColor = record?.gray ? UNMET : MET;
    },
  },
});
/** Unused in this project, but kept for extensions. */
recordRow('ItemSoulTipItem', {});
