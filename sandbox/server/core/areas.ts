// Imports all areas. Each one registers its functions when it is imported.
import.meta.glob(['../**/*.ts', '!../index.ts', '!../core/**', '!../**/*.test.ts'], { eager: true });
