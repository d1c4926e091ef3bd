import { serve } from './core/area';

// Simulates the web services of the game's operator: server list, notices and reports.

const REGIONS = [
  { region_id: 1, region_name: '落霞一区', first: 1, last: 66 },
  { region_id: 2, region_name: '孤鹜二区', first: 67, last: 74 },
];
const NEWEST = 74;

const NAMES = ['秋水', '长天', '渔舟', '唱晚', '彭蠡', '雁阵', '惊寒', '衡阳'];

/** Returns the server list. All entries lead to this server, but each has its own characters. */
serve('/sandbox/servers', (query, { characters }) => {
  const place = { ip: query.get('host'), port: [Number(query.get('port'))] };
  const serverlist = REGIONS.flatMap(({ first, last, ...region }) =>
    Array.from({ length: last - first + 1 }, (_, index) => {
      const svr_id = first + index;
      // Status values: 0 for new, 4 for closed, 1 to 3 for the load.
      const status = svr_id === NEWEST ? 0 : svr_id === 4 ? 4 : 1 + (svr_id % 3);
      return { ...place, ...region, svr_id, show_name: NAMES[svr_id % NAMES.length], status };
    }),
  );
  const account = `${query.get('platform')}:${query.get('uid')}`;
  const recentlist = [...characters.values()]
    .filter(character => character.account === account)
    .map(({ svrId, props }) => ({
      sid: svrId,
      region_id: REGIONS.find(({ last }) => svrId <= last)?.region_id,
      updatetime: props.firstLogin,
    }));
  return { serverlist, recentlist, recommend: { region_id: 2, svr_id: NEWEST } };
});

serve('/api/notice', () => ({
  popup: 0,
  data: {
    content:
      '<b>落霞与孤鹜齐飞，秋水共长天一色。</b><br/><br/>各位少侠，新服已经开启，欢迎前往。<br/>礼包码：落霞孤鹜',
  },
}));

/** Accepts reports from the client, but doesn't store them. */
serve('/api/point', () => ({}));

/** Simulates the download of the app. */
serve(
  '/sandbox/package',
  () => '<!doctype html><meta charset="utf-8"><title>落霞</title>安装包（沙盒）：此处并无文件。',
);
