import { frame, group, label } from '../../platform/kit/parts';
import { layers, part, skin } from '../../platform/kit/skin';

const whole = { left: 0, right: 0, top: 0, bottom: 0 } as const;
const caption = { horizontalCenter: 0, top: 116, fontSize: 20 } as const;

export const SoldierSkillItemSkin = skin({
  width: 148,
  height: 154,
  parts: {
    ground: frame('row', whole),
    // The icon has a lock of its own; this lets the whole cell step back.
    lockGrp: group(whole, { shade: frame('veil', whole) }, layers({})),
    skillIconItem: part('SkillIconItem', { horizontalCenter: 0, top: 10 }),
    nameTxt: label('strong', '', caption),
    lockTxt: label('text', '', caption),
  },
  layout: layers({}),
  states: { up: {}, upAndSelected: { set: { ground: { frame: 'rowChosen' } } } },
});
