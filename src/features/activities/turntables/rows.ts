import type { ItemView } from '#ui/ItemView';
import { recordRows, rich, whole } from '#ui/recordRows';
import { Turntable } from './Turntable';

/** ID of the turntable whose labels `RouletteItem` shows. */
const TAGGED = 3;

const showTag = (row: ItemView) => {
  const tag = Turntable.instance?.getTurntableByType(TAGGED)?.getTagByIndex(row.itemIndex + 1) || '';
  const { tagTxt, tagGrp } = row as ItemView & Record<'tagTxt' | 'tagGrp', any>;
  if (tagTxt) tagTxt.text = tag;
  if (tagGrp) tagGrp.visible = tag !== '';
};

recordRows({
  RouletteLogItem: { look: 'LogRowSkin', parts: { labelDisplay: rich('msg') } },
  TurntableLog: { skin: 'TurntableLog2Skin', parts: { labelDisplay: rich('msg') } },
  TurntableLog2: { skin: 'TurntableLogSkin', parts: { labelDisplay: rich('msg2') } },
  DynamicTurntableLog2: { skin: 'TurntableLogSkin', parts: { labelDisplay: rich('msg2') } },
  RouletteItem: { look: 'SingleItemRowSkin', parts: { singleItemView: whole }, more: showTag },
});
