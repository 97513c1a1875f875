// Four things that the backend all calls `shipmentType`.

/** What a package type is for: packages, documents or both. */
export type ShipmentContent = '1' | '2' | '3';

/** How a shipment reaches the carrier. */
export type DeliveryKind = 'Ship Online' | 'Drop Off';

/** Whether a notification is about a shipment to the user (inbound) or from the user (outbound). */
export type NotificationDirection = 'I' | 'O';

/** Who is offered insurance: such words joined by "|", compared without regard to letter case. */
export type InsuranceAudience = string;

/** The road on which a shipment is created: online, or handed in at a service point. */
export type CreationFlow = 'ClickFlow' | 'WalkFlow';

/** The same road, as the rates name it. */
export type ShipmentCategory = 'clickFlow' | 'walkFlow';

/** The same road, as analytics name it. */
export type CreateShipmentMode = 'CLICKFLOW' | 'WALKFLOW';
