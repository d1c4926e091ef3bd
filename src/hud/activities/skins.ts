import { group, image, label, untouched } from '#platform/kit/parts';
import { free, part, row, skin } from '#platform/kit/skin';

/** A medal of this size, with its title over its foot and a time below. */
const activityIcon = (size: number, titleScale: number) =>
  ({
    width: size + 10,
    height: size + 16,
    parts: {
      effect: group({ ...untouched, width: 0, height: 0, horizontalCenter: 0, top: size / 2 }),
      icon: image('', { width: size, height: size, horizontalCenter: 0, top: 0 }),
      titleGrp: group(
        { horizontalCenter: 0, top: size, width: 0, height: 0, scaleX: titleScale, scaleY: titleScale },
        { title: image('', { horizontalCenter: 0, verticalCenter: 0 }) },
        free,
      ),
      timeGrp: group(
        { horizontalCenter: 0, top: size + 12, visible: false },
        { timeTxt: label('bar') },
        row({ pad: [1, 6], frame: 'pill' }, 'timeTxt'),
      ),
      redPrompt: part('RedPointView', { right: 4, top: 2, visible: false }),
    },
    layout: free,
    states: { up: {}, down: { set: { icon: { alpha: 0.75 } } } },
  }) as const;

export const ActivityIconSkin = skin(activityIcon(84, 0.55));
export const ActivitySmallIconSkin = skin(activityIcon(74, 0.5));
