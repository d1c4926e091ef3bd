import { frame, group, label, whole } from '#platform/kit/parts';
import { free, part, skin } from '#platform/kit/skin';

const caption = { horizontalCenter: 0, top: 116, fontSize: 20 } as const;

export const SoldierSkillItemSkin = skin({
  width: 148,
  height: 154,
  parts: {
    ground: frame('row', whole),
    // The icon has a lock of its own; this lets the whole cell step back.
    lockGrp: group(whole, { shade: frame('veil', whole) }, free),
    skillIconItem: part('SkillIconItem', { horizontalCenter: 0, top: 10 }),
    nameTxt: label('strong', '', caption),
    lockTxt: label('text', '', caption),
  },
  layout: free,
  states: { up: {}, upAndSelected: { set: { ground: { frame: 'rowChosen' } } } },
});
