/*
 * Describes the parts and the layout of the loading screens for scenes, plots and teams, and of
 * one team member. The views read the parts as fields of the same name, so renaming a part here
 * also means changing its view. The scene and plot skins share the background and the foot,
 * because `PlotLoadingView` inherits the code that fills them.
 */
import { frame, group, image, label, list, untouched, whole } from '#platform/kit/parts';
import { column, free, part, row, skin, space } from '#platform/kit/skin';
import { centred } from '#ui/widgets/blocks';
import { effectAt, letsThrough } from '../blocks';

const loadBg = image();
/**
 * The scene skin has these parts at its top level. The plot skin nests them in `loadGroup`, so
 * that the view can hide them all together while pictures are showing.
 */
const foot = {
  duskImg: frame('dusk', { left: 0, right: 0, bottom: 0, height: 360 }),
  footGroup: group(
    { ...whole, ...letsThrough },
    {
      wordImg: image('', { horizontalCenter: 0, bottom: 140 }),
      progressGroup: group(
        { left: 0, right: 0, bottom: 40, height: 74, ...untouched },
        {
          progressLab: label('label', '', { horizontalCenter: 0, top: 0, fontSize: 20 }),
          progressBar: part('ProgressBar', {
            skinName: 'SceneBarSkin',
            horizontalCenter: 0,
            bottom: 0,
            width: 620,
          }),
        },
        free,
      ),
      // Tip for the player. Its frame covers the lower edge of the background picture.
      tipGroup: group(
        { horizontalCenter: 0, bottom: 126, ...untouched },
        { tipTxt: label('bright') },
        row({ pad: [6, 22], frame: 'pill' }, 'tipTxt'),
      ),
      versionGroup: group({ left: 0, right: 0, bottom: 8 }, { versionTxt: label('small') }, free),
    },
    free,
  ),
};

export const SceneLoadingViewSkin = skin({ parts: { bgImg: loadBg, ...foot }, layout: free });

/**
 * Odd numbers go to the upper half and even ones to the lower half. Picture 1 runs from 120 to
 * 550, and picture 2 starts at 560, so the two don't overlap.
 */
const story = (index: number) => ({ left: 0, right: 0, top: index % 2 ? 120 : 560, height: 430 });
/**
 * The source is empty here, because `PlotLoadingView` sets it when the picture's turn comes.
 */
const words = image('', { horizontalCenter: 0, bottom: 20 });
const picture = image('', { ...centred, width: 750, height: 1206 });
const scene = effectAt(centred);

/**
 * `continueImg` starts at x 495, which is also where its looping tween in `PlotLoadingView` begins
 * and ends.
 */
export const PlotLoadingViewSkin = skin({
  parts: {
    bgImg: loadBg,
    loadGroup: group({ ...whole, ...letsThrough }, foot, free),
    plotGroup: group(
      { ...whole, ...letsThrough },
      {
        night: frame('backdrop', whole),
        imageGroup1: group(story(1), { effect1: scene, image11: picture, text1: words }, free),
        imageGroup2: group(story(2), { effect2: scene, image21: picture, text2: words }, free),
        imageGroup3: group(whole, { image31: picture }, free),
        imageGroup4: group(whole, { image41: picture }, free),
        continueImg: label('place', '跳过 ▶', { x: 495, bottom: 60 }),
      },
      free,
    ),
  },
  layout: free,
});

/**
 * `itemRenderer` must match the name under which `WantedLoadingItem` is registered. The column
 * leaves out `bg`, which fills the whole screen instead.
 */
export const WantedLoadingViewSkin = skin({
  frame: 'backdrop',
  parts: {
    bg: image('resource/assets/res/bg/wanted_sunset.jpg', { ...whole, alpha: 0.6, inLayout: false }),
    titleTxt: label('title', '队伍集结中'),
    itemList: list({ itemRenderer: 'WantedLoadingItem', gap: 18, virtual: false }),
  },
  layout: column({ justify: 'center', gap: 40, pad: [0, 40] }, 'titleTxt', 'itemList'),
});

/**
 * The padding of 15 above and below leaves 210 of the height of 240, exactly the height of
 * `roleImg`. Change these numbers together.
 */
export const WantedLoadingItemSkin = skin({
  height: 240,
  frame: 'night',
  parts: {
    roleImg: image('', { height: 210 }),
    playerIcon: part('PlayerHeadIcon'),
    leaderIcon: image('home_leader', { width: 36, height: 36 }),
    servertxt: label('small'),
    nametxt: label('place'),
    progressTxt: label('number'),
  },
  layout: row(
    { pad: [15, 30], gap: 24 },
    'roleImg',
    column({ align: 'start', gap: 6 }, row({ gap: 10 }, 'playerIcon', 'leaderIcon'), 'servertxt', 'nametxt'),
    space(),
    'progressTxt',
  ),
});
