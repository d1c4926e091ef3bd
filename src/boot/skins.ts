/*
 * Describes the login screens as data. Each `skin` call names its parts, places them with a
 * layout, and may list states that remove or restyle parts. Views get the parts as fields of the
 * same name through `PartsOf`, and the layouts name them as strings, so a renamed part must change
 * in all of these places. Parts are drawn in the order of declaration, later ones in front. `row`
 * and `column` place the parts that they name, while `free` leaves parts to their own anchors.
 */
import {
  button,
  check,
  frame,
  group,
  image,
  input,
  label,
  list,
  PLAQUE_TOP,
  plaque,
  scroller,
  untouched,
  whole,
} from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';

/** Background of `LoginView` and `ServerListView`. */
const ground = {
  loadBg: image(),
  duskImg: frame('dusk', { left: 0, right: 0, bottom: 0, height: 360 }),
};
/** Text of the operator at the bottom of `LoginView`, `ServerListView` and `MainLoadingView`. */
const version = {
  versionGroup: group(
    { ...untouched, left: 0, right: 0, bottom: 0 },
    {
      versionBg: frame('cover', { ...whole, alpha: 0.6 }),
      versionTxt: label('small', '', { align: 'center', wrap: true, fillsWidth: true }),
    },
    layers({}, 'versionBg', column({ pad: [10, 24, 18, 24] }, 'versionTxt')),
  ),
};
/** Height in pixels of the operator's text at the bottom of the screen. */
const FOOT = 160;

/** Creates a cover that darkens the screen behind a window. */
const shade = () => frame('cover', { ...whole, alpha: 0.6 });
/**
 * Called once for each window, so `postCloseBtn` and `closeBtn` of `ServerListSkin` have separate
 * descriptions. The negative offsets let the button stick out of its window by 16 pixels on the
 * right and 20 at the top.
 */
const closeBtn = () => button('close', '', { width: 72, right: -16, top: -20 });

/**
 * The three open spaces of the column share the height that the picture, the form and the foot
 * leave over. The foot keeps the form clear of `versionGroup`, which is anchored to the bottom and
 * isn't in the column. Inside the form, the side padding leaves 560 - 88 = 472 pixels for a row,
 * and `fill` gives an input what its label and the gap of 20 don't use.
 */
export const LoginSkin = skin({
  parts: {
    ...ground,
    wordImg: image('preload_word'),
    loginGroup: group(
      { width: 560, height: 420 },
      {
        bg: image('', whole),
        formGroup: group(
          whole,
          {
            titleTxt: label('title', '账号登录'),
            accountLabel: label('strong', '账号'),
            accountIdTxt: input('请输入账号'),
            passwordLabel: label('strong', '密码'),
            passwordTxt: input('可以不填', { password: true }),
            loginBtn: button('gold', '登录'),
          },
          column(
            { pad: [PLAQUE_TOP, 44, 40, 44], gap: 24 },
            plaque('titleTxt'),
            space(),
            row({ gap: 20 }, 'accountLabel', fill('accountIdTxt')),
            row({ gap: 20 }, 'passwordLabel', fill('passwordTxt')),
            space(),
            row({}, fill('loginBtn')),
          ),
        ),
      },
      free,
    ),
    ...version,
  },
  layout: column({}, space(), 'wordImg', space(), 'loginGroup', space(), space(FOOT)),
});

/**
 * The column places only the title picture and the start group. The two windows cover the whole
 * screen by their own anchors, and `ServerListView` shows and hides them through `visible`. The
 * server window is declared last, so it covers the notice button as well. The state `history`
 * removes `groupGroup`, so `serverGround`, which fills the row, gains 158 pixels and one gap of
 * 12, 170 in all, for the second column of servers.
 */
export const ServerListSkin = skin({
  parts: {
    ...ground,
    wordImg: image('preload_word'),
    startGroup: group(
      {},
      {
        curServerGroup: group(
          { width: 600, height: 92 },
          {
            stateIcon: image(),
            nameTxt: label('bright'),
            statusLabel: label('bright'),
            chooseLabel: label('number', '选择服务器', { fontSize: 24 }),
          },
          row(
            { frame: 'tip', pad: [0, 28], gap: 14 },
            'stateIcon',
            'nameTxt',
            'statusLabel',
            space(),
            'chooseLabel',
          ),
        ),
        startBtn: button('goldLarge', '开始游戏', { width: 380, height: 96 }),
        agreementBtn: check('', { textStyle: 'bright' }),
      },
      column({ gap: 26 }, 'curServerGroup', 'startBtn', 'agreementBtn'),
    ),
    ...version,

    postGroup: group(
      whole,
      {
        postShade: shade(),
        postPanel: group(
          { left: 45, right: 45, top: 150, bottom: 190 },
          {
            postBg: frame('paper', whole),
            noticeGroup: group(
              whole,
              {
                titleTxt: label('title', '系统公告'),
                postScroll: scroller({
                  postTextGroup: group(
                    {},
                    { postTxt: label('text', '', { wrap: true, fillsWidth: true, lineSpacing: 8 }) },
                    column({ pad: [4, 12] }, 'postTxt'),
                  ),
                }),
              },
              column(
                { pad: [PLAQUE_TOP, 24, 28, 24], gap: 22 },
                plaque('titleTxt'),
                fill(row({ align: 'fill' }, fill('postScroll'))),
              ),
            ),
            postCloseBtn: closeBtn(),
          },
          free,
        ),
      },
      free,
    ),
    // In front of the notice, because a second tap closes it.
    postBtn: button('dark', '公告', { width: 124, right: 20, top: 28 }),

    serverGroup: group(
      whole,
      {
        serverShade: shade(),
        serverPanel: group(
          { left: 20, right: 20, top: 110, bottom: 110 },
          {
            bg: frame('paper', whole),
            listGroup: group(
              whole,
              {
                serverTitle: label('title', '服务器列表'),
                regionScroll: scroller({ regionList: list({ gap: 10 }) }, { width: 158, fillsWidth: false }),
                groupGroup: group(
                  { width: 158 },
                  {
                    groupBg: frame('field', whole),
                    groupScroll: scroller(
                      { groupList: list({ gap: 8 }) },
                      { left: 6, right: 6, top: 6, bottom: 6 },
                    ),
                  },
                  free,
                ),
                serverGround: group(
                  {},
                  {
                    serverBg: frame('field', whole),
                    serverScroll: scroller(
                      { serverList: list() },
                      { left: 8, right: 8, top: 8, bottom: 8, bounce: false, canScrollH: false },
                    ),
                  },
                  free,
                ),
              },
              column(
                { pad: [PLAQUE_TOP, 26, 28, 26], gap: 22 },
                plaque('serverTitle'),
                fill(row({ gap: 12, align: 'fill' }, 'regionScroll', 'groupGroup', fill('serverGround'))),
              ),
            ),
            closeBtn: closeBtn(),
          },
          free,
        ),
      },
      free,
    ),
  },
  layout: column({}, space(), 'wordImg', space(), space(), 'startGroup', space(FOOT)),
  states: { history: { without: ['groupGroup'] } },
});

/**
 * The state `up` drops the highlight and `upAndSelected` keeps all parts, so the highlight marks
 * the selected row. It is declared between the background and the line, so it doesn't cover the
 * text. The width is left to the list, which has one or two columns.
 */
export const ServerListItemSkin = skin({
  height: 72,
  parts: {
    rowBg: frame('row', whole),
    choose_bg: frame('rowChosen', whole),
    lineGroup: group(
      whole,
      { statusIcon: image(), nameTxt: label('text') },
      row({ pad: [0, 10], gap: 8 }, 'statusIcon', 'nameTxt'),
    ),
  },
  layout: free,
  states: { up: { without: ['choose_bg'] }, upAndSelected: {} },
});

/** Button for a region, or for a block of fifty servers. */
export const ServerGroupItemSkin = skin({
  height: 72,
  parts: {
    tabBg: frame('row', whole),
    labelDisplay: label('strong', '', { horizontalCenter: 0, verticalCenter: 0 }),
  },
  layout: free,
  states: {
    up: {},
    upAndSelected: { set: { tabBg: { frame: 'titleBar' }, labelDisplay: { style: 'label' } } },
  },
});

/**
 * Most positions are measured from the bottom of a fixed area, so they depend on each other. The
 * shadow reaches from 397 to 467, and its middle at 432 is almost level with the bottom of
 * `animator` at 430, so a figure there stands on it. The chooser reaches from 292 to 416 and is
 * declared later, so it lies over the lower edge of the shadow.
 */
export const CreateRoleSkin = skin({
  width: 750,
  height: 1206,
  parts: {
    createGroup: group(
      whole,
      {
        bgImg: image('', { horizontalCenter: 0, verticalCenter: 0 }),
        footImg: frame('dusk', { left: 0, right: 0, bottom: 0, height: 430 }),
        roleGroup: group(
          whole,
          {
            stroyImg: image('create_role_story_1', { left: 44, bottom: 700 }),
            nameImg: image('', { horizontalCenter: 0, bottom: 1010 }),
            shadowImg: image('resource/assets/res/hero/player_shadow.png', {
              width: 330,
              height: 70,
              horizontalCenter: -30,
              bottom: 397,
            }),
            animator: group({
              touchEnabled: false,
              touchChildren: false,
              horizontalCenter: -24,
              bottom: 430,
            }),
          },
          free,
        ),
        chooseList: list({
          left: 40,
          right: 40,
          bottom: 292,
          height: 124,
          collection: [
            { headIconUrl: 'create_head_1', job: 1, sex: 1 },
            { headIconUrl: 'create_head_2', job: 2, sex: 2 },
          ],
        }),
        formGroup: group(
          { left: 0, right: 0, bottom: 26 },
          {
            nameTxt: input('', { width: 380 }),
            randomNameBtn: button('dark', '', { width: 72, iconSize: 92, icon: 'create_dice_btn' }),
            hintLabel: label('small', '角色名字不超过6个字，不能包含空格和敏感字'),
            createBtn: button('goldLarge', '开始游戏', { width: 380, height: 96 }),
            autoTimeTxt: label('bright'),
          },
          column(
            { gap: 12 },
            row({ gap: 12, justify: 'center' }, 'nameTxt', 'randomNameBtn'),
            'hintLabel',
            'createBtn',
            'autoTimeTxt',
          ),
        ),
      },
      free,
    ),
  },
  layout: free,
});

/**
 * The size of 124 matches the height of `chooseList` in `CreateRoleSkin`. The inset of 4 makes the
 * head 116 pixels wide and high, with the edge drawn over it. Only `up` removes `choose_bg`, so a
 * pressed item is highlighted before it is selected.
 */
export const CreateRoleItemSkin = skin({
  width: 124,
  height: 124,
  parts: {
    headIcon: image('', { left: 4, right: 4, top: 4, bottom: 4 }),
    edgeImg: frame('portrait', whole),
    choose_bg: frame('portraitChosen', whole),
    sexIcon: image('', { right: -8, bottom: -8 }),
  },
  layout: free,
  states: { up: { without: ['choose_bg'] }, down: {}, upAndSelected: {}, downAndSelected: {} },
});

/**
 * Shared by the background and the thumb of both bars, so that a thumb lies exactly on its
 * background. The bars add their own `bottom`: 244 and 196 are 48 apart, which leaves 18 pixels
 * between bars that are 30 high.
 */
const progress = { width: 728, height: 30, horizontalCenter: 0 } as const;

/**
 * Each light is centred on its bar through `bottom`. A `ProgressLight` is 92 high, so at 213 its
 * middle is at 213 + 46 = 259, the same as 244 + 15 for the bar. For the lower bar, 165 + 46 and
 * 196 + 15 both give 211. A new progress part has to be added to `waiting` too, or it stays
 * visible there.
 */
export const MainLoadingSkin = skin({
  parts: {
    bg: image(),
    duskImg: frame('dusk', { left: 0, right: 0, bottom: 0, height: 420 }),
    word: image('', { horizontalCenter: 0, verticalCenter: -330 }),
    tipTxt: label('bright', '正在登陆游戏，请稍候...', { stroke: 3, horizontalCenter: 0, bottom: 296 }),
    curProgressBg: image('preload_bar_bg', { ...progress, bottom: 244 }),
    curProgressBar: image('preload_bar_thumb', { ...progress, bottom: 244 }),
    curProgressLight: part('ProgressLight', { bottom: 213 }),
    totalProgressBg: image('preload_bar_bg', { ...progress, bottom: 196 }),
    totalProgressBar: image('preload_bar_thumb', { ...progress, bottom: 196 }),
    totalProgressLight: part('ProgressLight', { bottom: 165 }),
    ...version,
  },
  layout: free,
  // The state "waiting" hides the progress while the native app checks for updates.
  states: {
    waiting: {
      without: [
        'word',
        'tipTxt',
        'curProgressBg',
        'curProgressBar',
        'curProgressLight',
        'totalProgressBg',
        'totalProgressBar',
        'totalProgressLight',
      ],
    },
  },
});

/**
 * `part` names the class `Animation` only as a string, and `SmallLoadingView` imports the module
 * for it. The cover sets its own alpha of 0.4, so it is lighter than the one from `shade` with
 * 0.6.
 */
export const SmallLoadingSkin = skin({
  parts: {
    waitingImg: part('Animation', {
      source: 'preload_small_loading{0}',
      width: 100,
      height: 126,
      horizontalCenter: 0,
      verticalCenter: 0,
    }),
    shadeImg: frame('cover', { ...whole, alpha: 0.4 }),
  },
  layout: free,
});
