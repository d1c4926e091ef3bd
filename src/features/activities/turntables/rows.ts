/*
 * Registers, by name, the row classes for log lines and for one kind of item row. The log rows
 * differ in their skin and in the field that they show as rich text, `msg` or `msg2`. Nothing is
 * exported, so importing the module is what makes the names available.
 */
import type { ItemLike } from '#data/items';
import type { ItemView } from '#ui/ItemView';
import { recordRow, rich, whole } from '#ui/recordRow';
import type { LogRowSkin, SingleItemRowSkin } from '#ui/skins';
import type { TurntableLog2Skin, TurntableLogSkin } from './skins';
import { Turntable } from './Turntable';

/** ID of the turntable whose labels `RouletteItem` shows. */
const TAGGED = 3;

/**
 * Rows count from 0 and tags from 1, so the first row asks for tag 1. A missing tag gives an empty
 * text and hides the group.
 */
const showTag = (row: ItemView) => {
  const tag = Turntable.instance?.getTurntableByType(TAGGED)?.getTagByIndex(row.itemIndex + 1) || '';
  const { tagTxt, tagGrp } = row as ItemView & Record<'tagTxt' | 'tagGrp', any>;
  if (tagTxt) tagTxt.text = tag;
  if (tagGrp) tagGrp.visible = tag !== '';
};

recordRow<typeof LogRowSkin, { msg: string }>('RouletteLogItem', {
  defaultSkin: 'LogRowSkin',
  parts: { labelDisplay: rich('msg') },
});
recordRow<typeof TurntableLog2Skin, { msg: string }>('TurntableLog', {
  skin: 'TurntableLog2Skin',
  parts: { labelDisplay: rich('msg') },
});
/**
 * Two names share these options, so a change here affects both kinds of log.
 */
const brightLine = { skin: 'TurntableLogSkin', parts: { labelDisplay: rich<{ msg2: string }>('msg2') } };
recordRow<typeof TurntableLogSkin, { msg2: string }>('TurntableLog2', brightLine);
recordRow<typeof TurntableLogSkin, { msg2: string }>('DynamicTurntableLog2', brightLine);
/** Unused in this project, but kept for extensions. */
recordRow<typeof SingleItemRowSkin, ItemLike>('RouletteItem', {
  defaultSkin: 'SingleItemRowSkin',
  parts: { singleItemView: whole },
  more: showTag,
});
