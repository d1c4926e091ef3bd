type Log = (line: string) => void;

/** Most lines in a second. */
const MOST = 20;

/** Limits the log to `MOST` lines a second. Further lines are only counted. */
export function sparingLog(log: Log): Log {
  let second = 0;
  let count = 0;
  return line => {
    const now = Math.floor(performance.now() / 1000);
    if (now !== second) {
      if (count > MOST) log(`… and ${count - MOST} more such lines`);
      second = now;
      count = 0;
    }
    if (++count <= MOST) log(line);
  };
}
