// eslint-disable-next-line @typescript-eslint/no-empty-object-type -- filled as the screens are built
export interface RatesScreens {}
