type Log = (line: string) => void;

/** Maximum number of log lines per second. */
const MOST = 20;

/**
 * Returns a log function that writes at most `MOST` lines per second. If there are more, it only writes their number.
 */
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
