import { button, frame, group, image, label, whole } from '#platform/kit/parts';
import { column, free, row, skin } from '#platform/kit/skin';

const HAND = { width: 0, height: 0 } as const;

/**
 * Distances from the edges of a control to the edges of the frame around it, in pixels. Negative values are
 * outside the control.
 */
export const AROUND = { left: -8, right: -8, top: -8, bottom: -8 } as const;

export const GuideFocusRectSkin = skin({
  parts: {
    bg: frame('focus', AROUND),
    effect: group({ ...HAND, horizontalCenter: 0, verticalCenter: 0 }),
  },
  layout: free,
});

export const GuideArrowSkin = skin({ parts: { effect: group(HAND) }, layout: free });

/**
 * Box for the text of a guide. The portrait is higher than the box and extends above it. Messages in the
 * middle of the screen cover the portrait instead of the text.
 */
export const GuideBustHintSkin = skin({
  width: 416,
  height: 116,
  frame: 'paper',
  parts: {
    img: image('', { left: 10, bottom: 5, width: 112, height: 151 }),
    text: label('strong', '', { left: 134, right: 8, top: 8, bottom: 8, wrap: true, lineSpacing: 6 }),
  },
  layout: free,
});

const BOX = { left: 20, right: 20, bottom: 150, height: 216 } as const;
const PORTRAIT = { width: 380, height: 513, bottom: 7 } as const;
/** Area for the speaker's portrait. Its lower edge is at the upper edge of the text box. */
const speaker = { left: 0, right: 0, bottom: BOX.bottom + BOX.height - 7, height: 520, touchEnabled: false };
const nameTab = { width: 260, height: 62, bottom: 0 } as const;
const skipButton = (place: object) => button('dark', '跳过', { width: 140, bottom: 20, ...place });

export const PlotDialogViewSkin = skin({
  parts: {
    cover: frame('cover', { ...whole, alpha: 0.35 }),
    shade: frame('dusk', { left: 0, right: 0, bottom: 0, height: 900 }),
    box: frame('paper', BOX),
    leftGroup: group(
      speaker,
      {
        leftImg: image('', { ...PORTRAIT, left: 0 }),
        leftTab: frame('tabChosen', { ...nameTab, left: 60 }),
        nameTxt1: label('heading', '', { ...nameTab, left: 60, align: 'center' }),
        jumpBtn1: skipButton({ right: 24 }),
      },
      free,
    ),
    rightGroup: group(
      speaker,
      {
        rightImg: image('', { ...PORTRAIT, right: 0 }),
        rightTab: frame('tabChosen', { ...nameTab, right: 60 }),
        nameTxt2: label('heading', '', { ...nameTab, right: 60, align: 'center' }),
        jumpBtn2: skipButton({ left: 24 }),
      },
      free,
    ),
    dialogTxt: label('speech', '', {
      left: 60,
      right: 60,
      bottom: BOX.bottom + 44,
      height: BOX.height - 76,
      wrap: true,
      verticalAlign: 'top',
    }),
    tapHint: label('quiet', '轻触继续 ▼', { right: 52, bottom: BOX.bottom + 18 }),
  },
  layout: free,
});

const bubble = (align: 'start' | 'end', ground: 'paper' | 'night') => ({
  width: 660,
  height: 180,
  frame: ground,
  parts: {
    heroName: label(ground === 'paper' ? 'heading' : 'place'),
    talkLab: label(ground === 'paper' ? 'text' : 'bright', '', { width: 600, wrap: true, lineSpacing: 6 }),
  },
  layout: column({ pad: [20, 30], gap: 10 }, row({ justify: align }, 'heroName'), 'talkLab'),
});

export const PlotSpeakWindowSkin = skin(bubble('start', 'paper'));
export const PlotSpeakWindowSkin2 = skin(bubble('end', 'night'));

export const PlotDialogBgSkin = skin({
  height: 420,
  parts: { shade: frame('nightfall', whole) },
  layout: free,
});
